/*
 * Lays out a popup with two sections, one for the clover and one for the charm, each with a tick,
 * a caption and a box for a star. The names given to ticks, boxes and buttons are fields of
 * SetUpgradeForm, which wires them up, so a rename has to be made on both sides.
 */
import { button, editBox, NOTE, POPUP, panel, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { tick } from '../base/workbench';
import { optionCaption } from './look';
import { SetUpgradeForm } from './SetUpgradeForm';

/**
 * initForm fills both boxes, so the placeholder appears only once the player clears one.
 */
const STAR_BOX = { width: 160, inputMode: 'numeric', placeholder: '默认最高等级', at: [200, 0] } as const;

export default prefab(SetUpgradeForm, POPUP, (ui) => [
  ...panel(ui, { size: [660, 400], title: '强化设置' }, [
    section(ui, { size: [600, 76], at: [0, 108] }, [
      tick(ui, 'assistantNode', 'selectAssistantNode', [-260, 0]),
      optionCaption(ui, '自动使用四叶草卡牌最高星级', -260, 0),
      editBox(ui, 'assistantUpgradeLevelEditBox', STAR_BOX),
    ]),
    section(ui, { size: [600, 76], at: [0, 22] }, [
      tick(ui, 'protectNode', 'selectProtectNode', [-260, 0]),
      optionCaption(ui, '自动使用保级符卡牌最高星级', -260, 0),
      editBox(ui, 'protectUpgradeLevelEditBox', STAR_BOX),
    ]),
    text(ui, '总强化次数达到200后取消默认强制使用钻石强化', { ...NOTE, at: [0, -52] }),
    button(ui, 'closeBtn', { text: '取消', kind: 'secondary', width: 180, at: [-110, -130] }),
    button(ui, 'sureBtn', { text: '确定', width: 180, at: [110, -130] }),
  ]),
]);
