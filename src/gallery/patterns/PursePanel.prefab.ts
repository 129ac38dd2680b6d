/*
 * Stacks three amounts with their icons in a column. The names given to `fact` are those of the
 * label fields in `PursePanel`, so both have to change together.
 */
import { column, fact } from '../../components/kit';
import { prefab } from '../../engine';
import { PursePanel } from './PursePanel';

export default prefab(PursePanel, {}, (ui) => [
  column(ui, { gap: 32 }, [
    fact(ui, 'coinLabel', { text: '金币', icon: 'coin', width: 400 }),
    fact(ui, 'moneyLabel', { text: '元宝', icon: 'ingot', width: 400 }),
    fact(ui, 'diamondLabel', { text: '钻石', icon: 'gem', width: 400 }),
  ]),
]);
