/*
 * Builds the two halves of the team battle panel: on the left a stage with map, boss and hours
 * above the drops, on the right the tabs with what they switch between. The teams, the ranking and
 * the awards lie on the same part of the board, so the panel class has to show just one of them at
 * a time. Node names given here match the fields of GuildBattleTeamItem.
 */
import {
  button,
  COLOR,
  cells,
  HEADING,
  heading,
  label,
  onPicture,
  plate,
  RIGHT,
  section,
  stage,
  text,
} from '../../../components/kit';
import { quiet } from '../../../components/list';
import { tabs } from '../../../components/menu/look';
import { prefab } from '../../../engine';
import { HEAD, tableHead } from '../../base/rows/look';
import { PANEL } from '../look';
import { BOARD, buildingPlate, PICTURE, startLine } from './battleLook';
import { GuildBattleTeamItem } from './GuildBattleTeamItem';
import { RANK_COLUMNS as RANK, TEAM_COLUMNS as TEAM } from './teamColumns';

/**
 * Shared by the team list and the ranking list. Centred on 0 with a height of 376, a list ends at
 * 188, which leaves room for the column heads at 212.
 */
const ROWS = { size: [BOARD.width, 376], at: [0, 0] } as const;

export default prefab(GuildBattleTeamItem, { size: PANEL }, (ui) => {
  // Takes the x of each column from the values of the object, so heads and rows stay aligned as
  // long as both use teamColumns.
  const head = (columns: Record<string, number>) =>
    tableHead(
      ui,
      BOARD.width - 4,
      [0, 212],
      Object.entries(columns).map(([name, x]) => text(ui, name, { ...HEAD, at: [x, 0] })),
    );
  // The stage spans -144 to 284 and the drops -284 to -152, a gap of 8. The award list has no
  // column heads and so reaches up to 232, with its lower edge at -188 like the other two lists.
  return [
    stage(ui, { size: [PICTURE.width, 428], color: '#2F6FA8', focus: [0, -16], at: [PICTURE.x, 70] }, [
      label(ui, 'mapNameLabel', { ...onPicture(38), maxWidth: 300, at: [0, 172] }),
      buildingPlate(ui, [0, 122]),
      ui.plain({ sprite: 'image/form/guild/two_guards', at: [0, -30] }),
      ui.sprite('bossHeadSprite', { size: [150, 150], at: [0, -16] }),
      plate(ui, { size: [240, 36], at: [0, -182] }, [
        label(ui, 'activityTimeLabel', { color: COLOR.enamel, maxWidth: 220 }),
      ]),
    ]),
    section(ui, { size: [PICTURE.width, 132], at: [PICTURE.x, -218] }, [
      heading(ui, '掉落产出', { width: 308, at: [0, 40] }),
      cells(ui, 'dropGridNode', 4, { at: [0, -18] }),
    ]),
    tabs(ui, 'baseMenuNode', [BOARD.x - BOARD.width / 2, 261]),
    label(ui, 'tabTitleLabel', { ...HEADING, ...RIGHT, maxWidth: 150, at: [436, 261] }),
    ui.node('teamsNode', { at: [BOARD.x, 0] }, [
      head({ 队长: TEAM.captain, 队伍人数: TEAM.count, 地图名称: TEAM.map, 操作: TEAM.actions }),
      ui.scrollList('teamListNode', {
        ...ROWS,
        with: [quiet('table', '还没有队伍，创建一支再邀请同伴吧', '同伴的新队伍也会坐到这里')],
      }),
    ]),
    ui.node('rankingNode', { at: [BOARD.x, 0] }, [
      head({ 排名: RANK.place, 名称: RANK.name, 游戏ID: RANK.id, 积分: RANK.score }),
      ui.scrollList('rankListNode', {
        ...ROWS,
        with: [quiet('queue', '还没有人上榜，你来当第一个', '榜上还有位置，快去守一夜')],
      }),
    ]),
    ui.scrollList('awardListNode', { size: [BOARD.width, 420], at: [BOARD.x, 22] }),
    startLine(ui, BOARD, [button(ui, 'createTeamBtn', { text: '创建队伍', look: 'l' })]),
  ];
});
