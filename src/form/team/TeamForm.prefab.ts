/*
 * Lays out the lobby popup that TeamForm drives. The left column stacks the stage with the two
 * member places, the map bar and the action buttons; the right column holds the tabs and the two
 * lists they switch between. The names given to nodes, labels and buttons are the field names of
 * TeamForm, so a rename has to be made in both.
 */
import {
  button,
  COLOR,
  HEADING,
  LEFT,
  label,
  NOTE,
  POPUP,
  panel,
  picture,
  plate,
  section,
  stage,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { tabs } from '../../components/menu/look';
import { prefab, type Ui } from '../../engine';
import { teamPicture } from './look';
import { TeamForm } from './TeamForm';

type Form = Ui<TeamForm>;

/**
 * The two unnamed children of `teamRoleNode` are the member places. TeamForm counts these children
 * to know how many members to show, and fills them in order.
 */
const members = (ui: Form) =>
  stage(ui, { size: [580, 412], color: '#D9773B', focus: [0, -20], at: [0, 70] }, [
    ui.plain({ sprite: teamPicture('twin_pot') }),
    plate(ui, { size: [400, 34], at: [0, 178] }, [label(ui, 'dailyLabel', { color: COLOR.enamel, maxWidth: 380 })]),
    ui.node('teamRoleNode', { at: [0, -16] }, [ui.plain({ at: [-178, 0] }), ui.plain({ at: [178, 0] })]),
  ]);

/**
 * The texts here are filled by `selectMap`, which replaces the '0/3' too.
 */
const map = (ui: Form) =>
  section(ui, { size: [580, 76], at: [0, -182] }, [
    ui.button('selectChapterBtn', { sprite: picture('section_light'), size: [436, 60], at: [-64, 0] }, [
      ui.plain({ sprite: 'image/icon/stage', size: [42, 42], at: [-186, 0] }),
      label(ui, 'chapterNameLabel', { ...NOTE, ...LEFT, maxWidth: 230, at: [-154, 14] }),
      label(ui, 'mapNameLabel', { ...HEADING, ...LEFT, maxWidth: 230, at: [-154, -11] }),
      ui.plain({ sprite: picture('star_on'), size: [28, 28], at: [106, 1] }),
      label(ui, 'mapStarLabel', { ...HEADING, text: '0/3', at: [142, 0] }),
      ui.plain({ sprite: { path: picture('arrow_down'), color: COLOR.rim }, at: [190, 0] }),
    ]),
    button(ui, 'nextMapBtn', { text: '下一关', kind: 'secondary', width: 116, at: [222, 0] }),
  ]);

/**
 * Both large buttons lie on the same spot and start inactive. `updateCurrentTeamData` shows the
 * first without a team and the second only with one, so they never appear together.
 */
const actions = (ui: Form) =>
  ui.plain({ at: [0, -260] }, [
    button(ui, 'logBtn', { text: '日志', kind: 'secondary', width: 116, at: [-230, 0] }),
    button(ui, 'createTeamBtn', { text: '创建队伍', look: 'l', width: 280, at: [148, 0], active: false }),
    button(ui, 'startBattleBtn', { text: '开始战斗', look: 'l', width: 280, at: [148, 0], active: false }),
  ]);

/**
 * The lists share one area, so `updateTeamListData` must show one and hide the other.
 */
const lists = (ui: Form) => [
  tabs(ui, 'baseMenuNode', [44, 252]),
  section(ui, { size: [526, 516], light: true, at: [298, -36] }, [
    ui.scrollList('teamListNode', {
      size: [514, 504],
      with: [quiet('table', '碗筷摆好了，现在没有队伍在等人', '新来的队伍也会坐到这里')],
    }),
    ui.scrollList('inviteListNode', {
      size: [514, 504],
      with: [quiet('search', '城里暂时没有可以邀请的人')],
    }),
  ]),
];

export default prefab(TeamForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '组队', close: 'closeBtn' }, [
    ui.plain({ at: [-270, 0] }, [members(ui), map(ui), actions(ui)]),
    ...lists(ui),
  ]),
);
