/*
 * Lays out the tip of a currency or counter: head, count, description and sources, with one button
 * that leads to where it is used.
 */
import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { actions, body, count, head, sentences, sources, TIP, titled } from './look';
import { RoleBaseTips } from './RoleBaseTips';

export default prefab(RoleBaseTips, TIP, (ui) => [
  ...head(ui),
  count(ui, 'propCountLabel'),
  body(ui, [titled(ui, '功能描述', [sentences(ui, 'propDescLabel')]), sources(ui)]),
  actions(ui, [button(ui, 'gotoBtn', { text: '立即前往', width: 160 })]),
]);
