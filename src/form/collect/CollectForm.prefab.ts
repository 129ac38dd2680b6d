/*
 * Builds the book's popup: a panel with an empty node for the current page, and tabs at its side.
 */
import { POPUP, panel } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { CollectForm } from './CollectForm';

/**
 * Shared by the panel and the tabs, so that both move together.
 */
const SIZE = [1360, 616] as const;
const AT = [54, -20] as const;

export default prefab(CollectForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '收藏册', close: 'closeBtn' }, [ui.node('rightNode', { at: [0, -8] })]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
