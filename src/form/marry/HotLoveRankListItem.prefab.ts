/*
 * Lays out one row of the ranking, with its nodes placed on the columns that the table head uses.
 * Nodes that share a column are filled or hidden by the row's class.
 */
import { COLOR, FONT, HEADING, label, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { HotLoveRankListItem } from './HotLoveRankListItem';
import { RANK_COLUMNS } from './look';

/**
 * `RANK_COLUMNS` is keyed by the heads that the player reads, so a head that is renamed there must
 * be renamed here too.
 */
const { 排名: PLACE, 角色: COUPLE, 热恋度: VALUE, 奖励: AWARDS } = RANK_COLUMNS;

/**
 * `rankDescLabel` shares its column with the couple's figures and names. The row shows it only
 * while the range has no couple.
 */
export default prefab(HotLoveRankListItem, { size: [740, 114], sprite: picture('section') }, (ui) => [
  ui.sprite('medalSprite', { at: [PLACE, 0], scale: 1.2 }),
  label(ui, 'rankIndexLabel', { fontSize: FONT.name, bold: true, maxWidth: 80, at: [PLACE, 0] }),
  label(ui, 'rankDescLabel', { maxWidth: 240, at: [COUPLE, 0] }),
  ui.node('roleRankNode', { at: [COUPLE, -21] }, [ui.plain({ at: [-30, 0] }), ui.plain({ at: [30, 0] })]),
  label(ui, 'namesLabel', { ...NOTE, bold: true, color: COLOR.ink, maxWidth: 250, at: [COUPLE, -39] }),
  label(ui, 'rankValueLabel', {
    ...HEADING,
    fontSize: FONT.name,
    color: COLOR.chilliDark,
    maxWidth: 140,
    at: [VALUE, 0],
  }),
  itemPlaces(ui, 'awardGridNode', 5, { at: [AWARDS, 0] }),
  ui.node('titleNameNode', { at: [AWARDS, -45] }, [label(ui, 'titleNameLabel', { ...NOTE, maxWidth: 230 })]),
]);
