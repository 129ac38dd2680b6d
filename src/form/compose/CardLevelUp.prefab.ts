/*
 * Lays out the level panel: one card, its four material cells, the level, the coin price and the
 * button, with texts filled in by CardLevelUp.
 */
import { COLOR, FONT, LEFT, NOTE, text } from '../../components/kit';
import { COST_TYPE } from '../../define';
import { prefab } from '../../engine';
import { BENCH, benchPicture, cost, costCaption, mainButton, terms, termsLine, workScene } from '../base/workbench';
import { CardLevelUp } from './CardLevelUp';
import { helpTool, ingredients, subject } from './look';

/**
 * The quoted names match fields that CardLevelUp declares but does not assign itself. The notice
 * about binding is fixed text and needs no name.
 */
export default prefab(CardLevelUp, {}, (ui) => [
  workScene(ui, benchPicture('scales'), '卡牌升级'),
  ...subject(ui, 'levelUpCardNode', 'cardNameLabel', '卡牌'),
  ...ingredients(ui, 'materialNode', '升级材料', 4),
  helpTool(ui),
  ...terms(ui, '等级', 'levelLabel'),
  costCaption(ui),
  cost(ui, 'costCoinLabel', COST_TYPE.COIN, BENCH.price),
  termsLine(ui, 'levelUpTipLabel', 1, { fontSize: FONT.note, bold: true, color: COLOR.good }),
  text(ui, '卡牌升星后即刻绑定，不可以交易', { ...NOTE, ...LEFT, at: [BENCH.terms, BENCH.lines[2]] }),
  mainButton(ui, 'levelUpBtn', '升级'),
]);
