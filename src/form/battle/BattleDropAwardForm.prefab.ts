/*
 * Lays out the list of dropped props, with three privilege panels in a column beside it. Each
 * panel holds both of its states, the children `running` and `resting`, and `BattleDropAwardForm`
 * shows one of them at a time. It finds them by these names, so a new name here needs the same
 * change there.
 */
import { COLOR, HEADING, LEFT, label, POPUP, panel, picture, plate, section, stage, text } from '../../components/kit';
import { type Bound, type Entry, type Label, type LabelOptions, type Node, prefab } from '../../engine';
import { closeHint } from '../tips/item/itemTipsLook';
import { BattleDropAwardForm } from './BattleDropAwardForm';
import { hudPicture } from './hud/look';

const WIDTH = 190;
/**
 * The name starts at x = 10, right of the icon, and wraps within a narrow column.
 */
const NAME: LabelOptions = { ...HEADING, ...LEFT, lineHeight: 28, wrapWidth: 52, at: [10, 25] };
/** Size and place of the button, and of the time that takes its place. */
const FOOT = { size: [162, 42], at: [0, -44] } as const;

/**
 * The panels are 150 high and stand 162 apart (154, -8, -170), which leaves gaps of 12. The time
 * label is added last and belongs to neither state, so it lies over the button as well as over the
 * plate and can carry the text of both.
 */
export default prefab(BattleDropAwardForm, POPUP, (ui) => {
  /** A privilege: shows how long it still runs, or invites the player to use it. */
  const helper = (
    node: Bound<BattleDropAwardForm, Node>,
    time: Bound<BattleDropAwardForm, Label>,
    icon: string,
    y: number,
    name: Entry,
  ) =>
    ui.node(node, { sprite: picture('section'), size: [WIDTH, 150], at: [-179, y] }, [
      ui.plain({ name: 'running', active: false }, [
        ui.plain({ sprite: hudPicture('running'), size: [WIDTH + 6, 156] }),
        plate(ui, FOOT),
        ui.plain({ sprite: 'image/icon/timer', scale: 0.56, at: [-65, -44] }),
      ]),
      ui.plain({ name: 'resting', sprite: picture('button_secondary_s'), ...FOOT }),
      ui.plain({ sprite: hudPicture(icon), at: [-45, 26] }),
      name,
      label(ui, time, { bold: true, color: COLOR.enamel, at: [0, -46] }),
    ]);
  // `maskNode` comes first and so lies behind the panel; a tap on it closes the window.
  return [
    ui.node('maskNode', { size: [1600, 720], widget: 'cover' }),
    closeHint(ui, [0, -304]),
    ...panel(ui, { size: [608, 550], at: [0, 10], title: '奖励', titleName: 'formTitleLabel', close: 'closeBtn' }, [
      helper('doubleDropNode', 'doubleDropTimeLabel', 'double_drop', 154, text(ui, '双倍掉落', NAME)),
      helper('doubleExpNode', 'doubleExpTimeLabel', 'double_exp', -8, text(ui, '双倍经验', NAME)),
      helper('battleSpeedNode', 'battleSpeedTimeLabel', 'battle_speed', -170, label(ui, 'battleSpeedLabel', NAME)),
      stage(ui, { size: [344, 190], color: '#B5622E', focus: [-50, -20], at: [102, 134] }, [
        ui.plain({ sprite: hudPicture('leaky_sack') }),
      ]),
      section(ui, { size: [344, 280], at: [102, -109] }, [ui.scrollList('propsScrollViewNode', { size: [336, 268] })]),
    ]),
  ];
});
