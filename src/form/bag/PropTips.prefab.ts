/*
 * Lays out the tip of an ordinary prop: head, count, description and sources, above a row of four
 * buttons. PropTips turns each button on or off for the shown prop.
 */
import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { actions, body, count, head, sentences, sources, TIP, titled } from './look';
import { PropTips } from './PropTips';

export default prefab(PropTips, TIP, (ui) => [
  ...head(ui),
  count(ui, 'propCountLabel'),
  body(ui, [titled(ui, '功能描述', [sentences(ui, 'propDescLabel')]), sources(ui)]),
  actions(ui, [
    button(ui, 'sellPropBtn', { text: '出售', kind: 'secondary', width: 160 }),
    button(ui, 'exchangePropBtn', { text: '兑换', kind: 'secondary', width: 160 }),
    button(ui, 'gotoBtn', { text: '立即前往', width: 160 }),
    button(ui, 'usePropBtn', { text: '使用', width: 160 }),
  ]),
]);
