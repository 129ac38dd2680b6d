import { COLOR, HEADING, LEFT, label, onPicture, POPUP, panel, section, text } from '../../components/kit';
import { type Bound, type Entry, type Label, type LabelOptions, type Node, prefab } from '../../engine';
import { BattleDropAwardForm } from './BattleDropAwardForm';
import { hudPicture } from './hud/look';

const NAME: LabelOptions = { ...HEADING, ...LEFT, fontSize: 24, at: [-10, 20] };

export default prefab(BattleDropAwardForm, POPUP, (ui) => {
  const privilege = (
    node: Bound<BattleDropAwardForm, Node>,
    time: Bound<BattleDropAwardForm, Label>,
    picture: string,
    y: number,
    name: Entry,
  ) =>
    ui.node(node, { sprite: hudPicture(picture), at: [-286, y] }, [
      name,
      label(ui, time, { ...LEFT, fontSize: 20, bold: true, color: COLOR.text, at: [-10, -18] }),
    ]);
  return [
    ui.node('maskNode', { size: [1600, 720], widget: 'cover' }),
    text(ui, '点击空白区域关闭', { ...onPicture(20), at: [0, -304] }),
    ...panel(ui, { size: [912, 540], at: [0, 10], title: '奖励', titleName: 'formTitleLabel', close: 'closeBtn' }, [
      privilege('doubleDropNode', 'doubleDropTimeLabel', 'double_drop', 152, text(ui, '双倍掉落', NAME)),
      privilege('doubleExpNode', 'doubleExpTimeLabel', 'double_exp', -8, text(ui, '双倍经验', NAME)),
      privilege('battleSpeedNode', 'battleSpeedTimeLabel', 'battle_speed', -168, label(ui, 'battleSpeedLabel', NAME)),
      section(ui, { size: [556, 464], at: [148, -8] }, [ui.scrollList('propsScrollViewNode', { size: [540, 452] })]),
    ]),
  ];
});
