/*
 * Lays out the ranking panel: a row of tabs at the top and, below it, a scroll list that reaches
 * from y 211 down to the panel's lower edge at -279.
 */
import { quiet } from '../../components/list';
import { tabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { FriendRankItem } from './FriendRankItem';

export default prefab(FriendRankItem, { size: [824, 558] }, (ui) => [
  tabs(ui, 'baseMenuNode', [-404, 246]),
  ui.scrollList('friendScrollViewNode', { size: [824, 490], at: [0, -34], with: [quiet('queue', '还没有人上榜')] }),
]);
