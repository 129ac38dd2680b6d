import { setPicture } from '../../components/base';
import { CacheMode, Node, ProgressBar, Sprite } from '../../engine';
import type { PartPlace } from './CellParts';

export const CARD_SIZE = [118, 72] as const;

export const cardPicture = (name: string | number) => `image/form/card/${name}`;

const digits = (fontSize: number, color: string, width: number, outline = '#424242'): PartPlace['style'] => ({
  fontSize,
  lineHeight: fontSize,
  bold: true,
  color,
  outline: { color: outline, width },
  // A hand of cards counts down many times a second.
  cacheMode: CacheMode.CHAR,
});

/** The parts of a card cell, from back to front. */
export const CARD_PARTS = {
  baseGridNode: { name: 'BaseGridNode', picture: cardPicture('battle_bg_grid_bg') },
  itemIconNode: { name: 'ItemIconNode' },
  transferNode: { name: 'TransferNode' },
  coolingTimeProgress: { name: 'CoolingTimeProgress' },
  starNode: { name: 'StarNode', anchor: [0, 0], at: [-58, -32] },
  bindNode: { name: 'BindNode', picture: cardPicture('bind'), at: [33, 13] },
  tasteNode: { name: 'setTaste', picture: cardPicture('taste'), at: [-30, 12] },
  cardLevelLabel: { name: 'CardLevelLabel', style: digits(18, '#EBFF00', 1), anchor: [0, 0], at: [-52, 7] },
  costFireLabel: { name: 'CostFireNode', style: digits(24, '#FFFFFF', 2, '#3B2320'), anchor: [1, 0], at: [52, -33] },
  surplusCountLabel: {
    name: 'SurplusCountNode',
    style: digits(24, '#FFFFFF', 1.2, '#A54110'),
    anchor: [1, 0],
    at: [45, 0],
  },
  coolingTimeLabel: { name: 'CoolingTimeLabel', style: digits(24, '#A8FFBA', 1.5) },
  lockStatusNode: { name: 'lock', picture: cardPicture('lock'), size: [22.8, 27.6] },
  selectStatusNode: { name: 'SelectStatusNode', picture: cardPicture('special_effect_light') },
  battleSelectMaskNode: { name: 'BattleSelectMaskNode', picture: cardPicture('battle_select_mask'), opacity: 180 },
  battleSelectNode: { name: 'BattleSelectNode', picture: cardPicture('battle_select') },
  redDotNode: { name: 'RedDotNode', picture: 'image/form/base/lamp_red', at: [43, 23] },
} satisfies Record<string, PartPlace>;

/** A shade that covers the card from its lower edge up. */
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
