import { expbg } from '../../components/diagnostics/expbg';
import { button, COLOR, checkBox, FONT, picture } from '../../components/kit';
import { type LabelOptions, prefab } from '../../engine';

const line = (y: number): LabelOptions => ({
  fontSize: FONT.note,
  color: COLOR.enamel,
  anchor: [0, 0.5],
  at: [-104, y],
});

const SIZE = [232, 276] as const;

export default prefab(expbg, { size: SIZE, sprite: picture('plate'), blocker: true }, (ui) => [
  // A second layer of the same ground: one alone is too transparent to read the numbers over a bright screen.
  ui.plain({ sprite: picture('plate'), size: SIZE }),
  ui.label('drawcall', { ...line(112), bold: true }),
  ui.label('fps', line(86)),
  ui.label('triangle', line(60)),
  ui.label('render', line(34)),
  ui.text('多纹理合批：', line(-4)),
  checkBox(ui, 'batchingToggle', { at: [80, -4] }),
  ui.text('动态合图：', line(-44)),
  checkBox(ui, 'atlasToggle', { at: [80, -44] }),
  button(ui, 'exitBtn', { text: '退出', look: 's', kind: 'secondary', at: [0, -100] }),
]);
