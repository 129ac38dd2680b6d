/*
 * Lays out the window for collecting a stage's awards without a battle: a picture with the month
 * card offers at the left, and the awards, the count, the cost and the claim button at the right.
 * The names given to `ui` are fields of `BattleAutoAwardForm`, which sets their texts and fills
 * the award list and the offers at run time.
 */
import {
  button,
  FONT,
  HEADING,
  heading,
  label,
  onPicture,
  POPUP,
  panel,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { countButtons } from '../tips/item/dialogLook';
import { BattleAutoAwardForm } from './BattleAutoAwardForm';

const WIDTH = 488;
/**
 * Two rows of two, row by row from the upper left: [-137, -170], [137, -170], [-137, -241], [137,
 * -241]. The form's offers go into these empty nodes.
 */
const OFFER_PLACES = [-170, -241].flatMap((y) => [-137, 137].map((x) => [x, y] as const));

export default prefab(BattleAutoAwardForm, POPUP, (ui) => [
  ui.node('maskNode', { size: [1600, 720], widget: 'cover' }),
  ...panel(ui, { size: [1124, 640], at: [0, -26], title: '自动战斗', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    stage(ui, { size: [560, 568], color: '#5E9440', focus: [0, 60], at: [-252, -8] }, [
      ui.plain({ sprite: 'image/form/stages/sweep' }),
      text(ui, '三星通关的关卡，不用再打也能领奖', { ...onPicture(FONT.body), at: [0, 246] }),
      ui.node(
        'monthCardGroupNode',
        {},
        OFFER_PLACES.map((at) => ui.plain({ at })),
      ),
      label(ui, 'descLabel', { ...onPicture(FONT.value), at: [0, -208] }),
    ]),
    ui.plain({ at: [288, -8] }, [
      section(ui, { size: [WIDTH, 296], at: [0, 136] }, [
        heading(ui, '三星通关奖励', { width: WIDTH - 36, at: [0, 118] }),
        ui.scrollList('awardListNode', {
          size: [392, 236],
          at: [0, -22],
          with: [quiet('table', '三星通关后，奖励就摆在这里', '每次都有这些，桌子给你留着')],
        }),
      ]),
      section(ui, { size: [WIDTH, 116], at: [0, -78] }, [
        label(ui, 'surplusLabel', { ...HEADING, at: [0, 31] }),
        ui.plain({ at: [0, -20] }, [countButtons(ui, false)]),
      ]),
      vitalityCost(ui, { width: WIDTH, at: [0, -176] }),
      button(ui, 'sureBtn', { text: '领取', look: 'l', width: WIDTH - 4, at: [0, -250] }),
    ]),
  ]),
]);
