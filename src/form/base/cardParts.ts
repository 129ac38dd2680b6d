import { setPicture } from '../../components/base';
import { FONT } from '../../components/kit';
import { quiet } from '../../components/list';
import { CacheMode, Node, ProgressBar, Sprite } from '../../engine';
import type { PartPlace } from './CellParts';

export const CARD_SIZE = [118, 72] as const;

/** Fills the empty space in the list from which a beginner, who has only a few cards, chooses his deck. */
export const seatsForCards = quiet('table', '还没有能上阵的卡牌', '新来的卡牌也会坐到这里');

export const cardPicture = (name: string | number) => `image/form/card/${name}`;

const STARS_IN_GRADE = 3;
export const TOP_GRADE = 5;

/** The grade of a card, from 0 to 5. It rises every three stars, when the star mark changes its colour. */
export const gradeOfStar = (star = 0) => Math.min(Math.floor(Math.max(star - 1, 0) / STARS_IN_GRADE), TOP_GRADE);

export const groundOf = (star: number) => cardPicture(`ground_${gradeOfStar(star)}`);

const digits = (fontSize: number, color: string, width: number, outline = '#3B2320'): PartPlace['style'] => ({
  fontSize,
  lineHeight: fontSize,
  bold: true,
  color,
  outline: { color: outline, width },
  // The numbers of a hand of cards change many times a second, so their digits come from a shared picture.
  cacheMode: CacheMode.CHAR,
});

/** The parts of a card cell, from back to front. */
export const CARD_PARTS = {
  baseGridNode: { name: 'BaseGridNode', picture: cardPicture('battle_bg_grid_bg') },
  groundNode: { name: 'GroundNode' },
  itemIconNode: { name: 'ItemIconNode' },
  transferNode: { name: 'TransferNode' },
  coolingTimeProgress: { name: 'CoolingTimeProgress' },
  starNode: { name: 'StarNode', anchor: [1, 1], at: [56, 34] },
  bindNode: { name: 'BindNode', picture: cardPicture('bind'), at: [-45, -22] },
  tasteNode: { name: 'setTaste', picture: cardPicture('taste'), at: [-46, 1] },
  missingNode: { name: 'MissingNode', picture: 'image/form/base/missing', at: [-44, -21] },
  // Between the stars and the cost, where it covers no part of the figure.
  cardLevelLabel: { name: 'CardLevelLabel', style: digits(FONT.count, '#FFF7E5', 2), anchor: [1, 0.5], at: [52, 1] },
  costPlateNode: { name: 'CostPlateNode', picture: cardPicture('cost'), at: [27, -21] },
  costFireLabel: { name: 'CostFireNode', style: { ...digits(FONT.count, '#FFFFFF', 1), maxWidth: 38 }, at: [35, -21] },
  surplusPlateNode: { name: 'SurplusPlateNode', picture: cardPicture('uses'), at: [-40, 23] },
  surplusCountLabel: {
    name: 'SurplusCountNode',
    style: { ...digits(FONT.count, '#FFFFFF', 1), maxWidth: 26 },
    at: [-40, 23],
  },
  // On the figure, to the left of the level.
  coolingTimeLabel: { name: 'CoolingTimeLabel', style: digits(FONT.name, '#A8FFBA', 2), at: [-21, 3] },
  lockStatusNode: { name: 'lock', picture: cardPicture('lock'), size: [22.8, 27.6] },
  selectStatusNode: { name: 'SelectStatusNode', picture: cardPicture('special_effect_light') },
  selectTickNode: { name: 'SelectTickNode', picture: cardPicture('battle_select'), size: [26, 26], at: [-45, 23] },
  battleSelectMaskNode: { name: 'BattleSelectMaskNode', picture: cardPicture('battle_select_mask'), opacity: 180 },
  battleSelectNode: { name: 'BattleSelectNode', picture: cardPicture('battle_select') },
  redDotNode: { name: 'RedDotNode', picture: 'image/form/base/lamp_red', at: [-51, 28] },
} satisfies Record<string, PartPlace>;

/** Adds the shade over a cooling card. It starts at the card's lower edge, and is as high as the time that is left. */
export function addCoolingBar(node: Node): ProgressBar {
  const shade = new Node('BarSprite').addComponent(Sprite);
  shade.kind = 'sliced';
  shade.node.setSize(...CARD_SIZE);
  shade.node.y = -CARD_SIZE[1] / 2;
  node.addChild(shade.node);
  const bar = node.addComponent(ProgressBar);
  bar.mode = 'vertical';
  bar.bar = shade;
  void setPicture(shade, cardPicture('mask'));
  return bar;
}
