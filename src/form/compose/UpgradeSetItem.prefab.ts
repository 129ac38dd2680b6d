import { editBox, HEADING, LEFT, label, picture, RIGHT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { tick } from '../base/workbench';
import { UpgradeSetItem } from './UpgradeSetItem';

const BOXES = [
  ['materialLevelEditBox', '副卡星级', '输入副卡星级'],
  ['materialCountEditBox', '副卡数量', '输入副卡数量'],
  ['assistantLevelEditBox', '四叶草', '输入四叶草星级'],
] as const;

export default prefab(UpgradeSetItem, { size: [1300, 56], sprite: picture('section') }, (ui) => [
  tick(ui, 'upgradeNode', 'selectUpgradeNode', [-616, 0]),
  label(ui, 'upgradeLabel', { ...HEADING, ...LEFT, at: [-588, 0] }),
  ...BOXES.flatMap(([name, caption, placeholder], i) => [
    text(ui, caption, { ...RIGHT, at: [-270 + 250 * i, 0] }),
    editBox(ui, name, { width: 144, fontSize: 16, placeholder, at: [-188 + 250 * i, 0] }),
  ]),
  tick(ui, 'protectNode', 'selectProtectNode', [450, 0]),
  label(ui, 'protectLabel', { ...LEFT, at: [476, 0] }),
]);
