import { COLOR, FONT, label, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { benchPicture, mainButton, termsLine, workScene } from '../base/workbench';
import { CardTransfer } from './CardTransfer';
import { gambleTerms, helpTool, ingredients, privilegeLine, subject, TWIN } from './look';

const DESCRIPTION = { fontSize: FONT.note, color: COLOR.mint, wrapWidth: 162, lineHeight: 22, align: 'left' } as const;

export default prefab(CardTransfer, {}, (ui) => [
  workScene(ui, benchPicture('woks'), '卡牌转职'),
  ...subject(ui, 'baseCardNode', 'baseCardNameLabel', '卡牌', -TWIN),
  ...subject(ui, 'transferCardNode', 'transferCardNameLabel', '转职后', TWIN),
  plate(ui, { size: [178, 164], at: [-280, 18] }, [label(ui, 'baseCardTransLabel', DESCRIPTION)]),
  plate(ui, { size: [178, 164], at: [280, 18] }, [label(ui, 'transferCardLabel', DESCRIPTION)]),
  ...ingredients(ui, 'transferMaterialNode', '需要凭证', 3),
  helpTool(ui),
  ...gambleTerms(ui),
  termsLine(ui, 'transferTipLabel', 1),
  privilegeLine(ui),
  mainButton(ui, 'cardTransferBtn', '转职'),
]);
