/*
 * Lays out the panel on which a card's star is raised: the bench with its grids, the tools, the
 * terms of the gamble and the buttons. The names given to the parts match the fields that
 * CardUpgrade declares, so rename both together.
 */
import { prefab } from '../../engine';
import { benchPicture, mainButton, sideButton, termsLine, tool, workScene } from '../base/workbench';
import { CardUpgrade } from './CardUpgrade';
import { gambleTerms, helpTool, pickButton, privilegeLine, rulesLink, stoveParts, talents } from './look';

export default prefab(CardUpgrade, {}, (ui) => [
  workScene(ui, benchPicture('stove'), '卡牌强化', 'upgradeCardCountLabel'),
  ...stoveParts(ui, '卡牌', (x, i) => pickButton(ui, i ? 'protectGridBtn' : 'assistantGridBtn', x)),
  ...talents(ui, 'baseAttrGridNode', 1, '天赋'),
  tool(ui, 'lockCardBtn', 'image/icon/lock', '锁定卡牌', 2),
  tool(ui, 'setUpgradeBtn', 'image/icon/gear', '设置', 1),
  helpTool(ui),
  ...gambleTerms(ui),
  termsLine(ui, 'upgradeTipLabel', 1),
  privilegeLine(ui),
  rulesLink(ui, 'privilegeNode'),
  sideButton(ui, 'autoUpgradeBtn', '一键强化'),
  mainButton(ui, 'cardUpgradeBtn', '强化'),
]);
