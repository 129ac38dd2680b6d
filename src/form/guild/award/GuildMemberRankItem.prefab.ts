/*
 * Lays out the monthly ranking of members by putting a table head of five columns into the shared
 * ranking panel.
 */
import { text } from '../../../components/kit';
import { HEAD, tableHead } from '../../base/rows/look';
import { GuildMemberRankItem } from './GuildMemberRankItem';
import { HEAD_PLACE, rankPanelPrefab } from './look';

/**
 * The x of each heading. They match the parts in the row's prefab, for example 340 for the monthly
 * contribution, so both have to move together.
 */
const HEADS = { 排行: -394, 玩家形象: -270, 玩家名称: -80, 职位: 150, 月贡献: 340 };

export default rankPanelPrefab(GuildMemberRankItem, '每月结算一次，奖励在“福利 - 奖励”中领取。', (ui) =>
  tableHead(
    ui,
    888,
    HEAD_PLACE,
    Object.entries(HEADS).map(([head, x]) => text(ui, head, { ...HEAD, at: [x, 0] })),
  ),
);
