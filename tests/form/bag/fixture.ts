import { PROPS, type PropName } from '../../../content/tables/propIDs';
import type { Player } from '../../../sandbox/Player';
import { ScrollList } from '../../../src/components/list/ScrollList';
import type { PropFromInfo } from '../../../src/config/records/scene';
import { getComponentName } from '../../../src/core/binder';
import { formMgr } from '../../../src/core/formMgr';
import type { ItemRecord } from '../../../src/data/items';
import { type BAG_MENU_INDEX, FormPath } from '../../../src/define/client';
import type { ComponentClass, Node } from '../../../src/engine';
import { PropFromItem } from '../../../src/form/bag/PropFromItem';
import type { TipHost } from '../../../src/form/bag/TipHost';
import { openAs, type Session } from '../../play/openAs';

export type Stock = Partial<Record<PropName, number>>;

export const idOf = (name: PropName) => Number(PROPS[name]);
const nameOf = (propsId = 0) => (Object.keys(PROPS) as PropName[]).find((name) => idOf(name) === propsId);
export const counts = (stock: Stock) =>
  new Map(Object.entries(stock).map(([name, count]) => [idOf(name as PropName), count]));

/** The player has these props and no others. */
export const owning = (stock: Stock) => (player: Player) => {
  player.props.clear();
  for (const [propsId, count] of counts(stock)) player.props.set(propsId, count);
};

/** The player has these props and no others, and the server has counted these cells that were added. */
export const having = (stock: Stock, slots: Partial<Player['slots']>) => (player: Player) => {
  owning(stock)(player);
  Object.assign(player.slots, slots);
};

export const panelOf = ({ current }: TipHost) => current && getComponentName(current.constructor as ComponentClass);

const BUTTONS = ['使用', '出售', '兑换', '立即前往', '制作', '天赋 保鲜', '锁定卡牌', '解除锁定'];
export const buttonsOf = (me: Session) => BUTTONS.filter((text) => me.findAll(text).length);

/** Scrolls the list of a prop's sources to one of them, which may be out of sight, and gives its row. */
async function sourceRow(me: Session, fits: (source: PropFromInfo) => boolean): Promise<Node> {
  const list = me.find('fromScrollViewNode').getComponent(ScrollList)!;
  const sources = list.arrItemGridDatas as PropFromInfo[];
  const source = sources.find(fits);
  if (!source) throw new Error(`none of the sources fits: ${sources.map(({ name, value }) => name || value)}`);
  list.updateListData(sources, sources.indexOf(source));
  await me.wait();
  return list.node.findComponents(PropFromItem).find(({ itemData }) => itemData === source)!.node;
}

/** The row of a stage in which the demo's mice drop flour. */
export const flourStage = (me: Session) => sourceRow(me, ({ value }) => value === '10102');

export const openBag = async (tab: BAG_MENU_INDEX, prepare?: (player: Player) => void) =>
  openBagOf(await openAs('demo', prepare), tab);

export async function openBagOf(me: Session, tab: BAG_MENU_INDEX) {
  const bag = (await me.finish(formMgr.openFormPath(FormPath.BAG_FORM, tab)))!;
  await me.until(() => me.screens().includes('CurrencyView'));

  /** The cell at this place. If necessary, the list is scrolled there. */
  function cellAt(place: number): Node {
    const { list, entries } = bag.shelf;
    list.updateListData(entries, place);
    return list.arrItemNodeList[list.findItemGridIndex(entries[place])]!;
  }
  const tapAt = (place: number) => me.tap(cellAt(place));
  const tapItem = (fits: (entry: ItemRecord) => unknown) => tapAt(bag.shelf.entries.findIndex(fits));
  /** What the first cells show, for example "flour 3", or "-" for an empty cell. */
  const shown = (length: number) =>
    Array.from({ length }, (_, slot) => {
      const { propsId, propsCount } = bag.shelf.list.getItemGridByIndex(slot)!.itemData as ItemRecord;
      return propsId ? `${nameOf(propsId)} ${propsCount}` : '-';
    });
  return {
    me,
    bag,
    tapAt,
    tapItem,
    tapProp: (name: PropName) => tapItem(({ propsId }) => propsId === idOf(name)),
    shown,
    panel: () => panelOf(bag.tips),
    locked: () => bag.shelf.entries.filter(({ id }) => id === -1).length,
  };
}
