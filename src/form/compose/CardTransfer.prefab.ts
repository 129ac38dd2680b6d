/*
 * Lays out the panel that turns a card into its next form, with the present card and its successor
 * at mirrored offsets and a description beside each. CardTransfer fills in the texts, while the
 * payment terms come from a shared helper.
 */
import { COLOR, FONT, label, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { benchPicture, mainButton, termsLine, workScene } from '../base/workbench';
import { CardTransfer } from './CardTransfer';
import { gambleTerms, helpTool, ingredients, privilegeLine, subject, TWIN } from './look';

/**
 * Leaves 8 on either side within the 178 wide plates. Six lines of height 22 take 132 of their
 * 144.
 */
const WIDTH = 162;
/** Six lines at most: a longer description gets smaller letters. */
const DESCRIPTION = {
  fontSize: FONT.note,
  color: COLOR.mint,
  wrapWidth: WIDTH,
  maxWidth: 5.2 * WIDTH,
  lineHeight: 22,
  align: 'left',
} as const;

/**
 * Both descriptions use the same style, so the two forms can be compared line by line.
 */
export default prefab(CardTransfer, {}, (ui) => [
  workScene(ui, benchPicture('woks'), '卡牌转职'),
  ...subject(ui, 'baseCardNode', 'baseCardNameLabel', '卡牌', -TWIN),
  ...subject(ui, 'transferCardNode', 'transferCardNameLabel', '转职后', TWIN),
  plate(ui, { size: [178, 144], at: [-280, 40] }, [label(ui, 'baseCardTransLabel', DESCRIPTION)]),
  plate(ui, { size: [178, 144], at: [280, 40] }, [label(ui, 'transferCardLabel', DESCRIPTION)]),
  ...ingredients(ui, 'transferMaterialNode', '需要凭证', 3),
  helpTool(ui),
  ...gambleTerms(ui),
  termsLine(ui, 'transferTipLabel', 1),
  privilegeLine(ui),
  mainButton(ui, 'cardTransferBtn', '转职'),
]);
