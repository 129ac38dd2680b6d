/*
 * Lays out the card-making panel: the card on top of the bench, its materials, a shelf each for
 * formula and spice, and the options, costs and buttons. CardCompose holds a field for each quoted
 * name and decides what is shown. Some parts depend on that class to keep them apart, above all
 * the two main buttons.
 */
import { COLOR, checkBox, editBox, FONT, label, onPicture, picture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { stackedCosts } from '../base/costs';
import {
  BENCH,
  benchPicture,
  CAPTION,
  costCaption,
  mainButton,
  shelf,
  sideButton,
  terms,
  termsLine,
  workScene,
} from '../base/workbench';
import { CardCompose } from './CardCompose';
import { helpTool, ingredients, pickButton, subject } from './look';

/**
 * Both main buttons are made without a position of their own; CardCompose.show keeps exactly one
 * of them visible. The 5 in the spice text repeats SPICES_PER_CARD in CardCompose, so the two must
 * change together. The cost caption sits in a named node because stackCosts is handed it along
 * with the costs.
 */
export default prefab(CardCompose, {}, (ui) => [
  workScene(ui, benchPicture('bowl'), '制作卡牌'),
  ...subject(ui, 'composeCardNode', 'composeCardNameLabel', '卡牌'),
  ...ingredients(ui, 'composeMaterialNode', '需要材料', 3),
  shelf(ui, -1),
  text(ui, '配方', { ...CAPTION, at: [-BENCH.shelf, BENCH.shelfEdge] }),
  ui.node('composeFormulaNode', { sprite: picture('cell'), size: [72, 72], at: [-BENCH.shelf, BENCH.onShelf] }),
  shelf(ui, 1),
  text(ui, '5个香料提升卡牌星级', { ...onPicture(FONT.note), at: [BENCH.shelf, 85] }),
  text(ui, '香料', { ...CAPTION, at: [BENCH.shelf, BENCH.shelfEdge] }),
  pickButton(ui, 'spiceGridBtn', BENCH.shelf),
  ui.node('composeSpiceNode', { at: [BENCH.shelf, BENCH.onShelf] }),
  label(ui, 'makeAllCardTipLabel', { ...onPicture(FONT.note), color: COLOR.yolk, at: [0, 172] }),
  helpTool(ui),
  ...terms(ui, '成功率', 'probabilityLabel'),
  ui.node('costCaptionNode', {}, [costCaption(ui)]),
  stackedCosts(ui, 'costNode'),
  checkBox(ui, 'makeAllCardToggle', {
    text: '同时制作卡牌',
    wrapWidth: 82,
    lineHeight: 21,
    at: [-48, BENCH.lines[0]],
  }),
  // Scaled to the height of the check boxes beside it.
  ui.plain({ at: [112, BENCH.lines[0]], scale: 0.82 }, [
    editBox(ui, 'makeCardCountEditBox', {
      width: 116,
      inputMode: 'numeric',
      fontSize: FONT.body,
      placeholder: '输入数量',
    }),
  ]),
  checkBox(ui, 'makeMaterialCardToggle', {
    text: '勾选制作吃货卡牌，可作为卡牌强化素材',
    maxWidth: 334,
    at: [-204, BENCH.lines[1]],
  }),
  termsLine(ui, 'privilegeLabel', 2),
  sideButton(ui, 'autoUpgradeBtn', '一键强化'),
  mainButton(ui, 'cardComposeBtn', '制作'),
  mainButton(ui, 'exchangeBtn', '兑换'),
]);
