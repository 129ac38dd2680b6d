/*
 * Lays out the tip of a material: head, card slots, sources and a button for making cards. The
 * hint `noCardNode` shares its box with the four slots, and MaterialTips shows it when no card
 * uses the material.
 */
import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { CARD_SIZE } from '../base/cardParts';
import { actions, body, head, nothing, sources, TIP, titled, WIDTH } from './look';
import { MaterialTips } from './MaterialTips';

export default prefab(MaterialTips, TIP, (ui) => [
  ...head(ui),
  body(ui, [
    titled(ui, '制作卡牌', [
      ui.plain({ size: [WIDTH, 76] }, [
        ui.slots('cardGridNode', 4, { size: CARD_SIZE, stepX: 134 }),
        nothing(ui, 'noCardNode', '暂无用到它的配方'),
      ]),
    ]),
    sources(ui),
  ]),
  actions(ui, [button(ui, 'makeCardBtn', { text: '制作', width: 160 })]),
]);
