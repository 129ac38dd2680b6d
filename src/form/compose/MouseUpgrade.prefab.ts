/*
 * Lays out a panel that sets a mouse card beside the same card after the upgrade, with the gain in
 * stamina between them. It also shows the cheese the player holds, and the terms of the gamble are
 * set up with cheese as their currency. The named parts match the fields of MouseUpgrade.
 */
import { COLOR, FONT, LEFT, label, NOTE, onPicture, plate, text } from '../../components/kit';
import { COST_TYPE } from '../../define';
import { prefab } from '../../engine';
import { BENCH, benchPicture, CAPTION, mainButton, termsLine, workScene } from '../base/workbench';
import { gambleTerms, subject, TWIN } from './look';
import { MouseUpgrade } from './MouseUpgrade';

/**
 * The two cards stand at -TWIN and TWIN, mirrored about the middle.
 */
export default prefab(MouseUpgrade, {}, (ui) => [
  workScene(ui, benchPicture('woks'), '鼠牌强化'),
  ...subject(ui, 'upgradeCardNode', 'upgradeCardNameLabel', '老鼠卡', -TWIN),
  ...subject(ui, 'nextCardNode', 'nextCardNameLabel', '强化后', TWIN),
  text(ui, '体力', { ...CAPTION, fontSize: FONT.note, at: [0, BENCH.materialCaption] }),
  label(ui, 'attrLabel', { ...onPicture(34), at: [0, BENCH.materials + 10] }),
  plate(ui, { size: [140, 36], at: [294, 162] }, [
    ui.plain({ sprite: 'image/icon/cheese', at: [-56, 0], scale: 0.75 }),
    label(ui, 'cheeseCurrencyLabel', { bold: true, color: COLOR.enamel, at: [10, 0] }),
  ]),
  ...gambleTerms(ui, COST_TYPE.CHEESE),
  termsLine(ui, 'upgradeTipLabel', 1),
  text(ui, '强化卡牌可以增加竞技场中已方老鼠的体力', {
    ...NOTE,
    ...LEFT,
    maxWidth: 372,
    at: [BENCH.terms, BENCH.lines[2]],
  }),
  mainButton(ui, 'mouseUpgradeBtn', '强化'),
]);
