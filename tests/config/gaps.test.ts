/** Whatever is missing in an operator's tables costs the rows that lack it, and no player ever sees the gap. */
import { afterEach, expect, test, vi } from 'vitest';
import { PROPS } from '../../content/tables/propIDs';
import { formMgr } from '../../src/core/formMgr';
import { GAME_CODE, SHOP_TYPE_INDEX } from '../../src/define';
import { COMPOSE_TYPE, FormPath, RECHARGE_TAB } from '../../src/define/client';
import { enterTown } from '../../src/gallery/enterTown';
import { type Example, loadExamples } from '../../src/gallery/examples';
import { pickKind } from '../form/compose/fixture';
import { alterTables, eachRow, type Fields, WatchedTables } from '../play/gaps';
import { openAs, type Session } from '../play/openAs';

afterEach(() => vi.restoreAllMocks());

/** The log names each gap, and pictures that are missing under the names that stand in. The server is not what is tried. */
const EXPECTED = /^Gaps in|There is no asset|\/sandbox\//;
const faultsOf = (me: Session, heard = 0) => me.faults(heard).filter((fault) => !EXPECTED.test(fault));

/** Takes one column out of each row, the next one out of the next row. */
const eachWithout = (spoil: (row: Fields, column: string) => unknown) => (table: Fields) => {
  eachRow(table, (row, place) => {
    const columns = Object.keys(row);
    spoil(row, columns[place % columns.length]!);
  });
  return table;
};

const withEmptyRows = (table: Fields) => {
  const emptied = Object.keys(table).filter((_, i) => i % 3 === 2);
  return Object.assign(table, Object.fromEntries(emptied.map((key) => [key, null])));
};

test.each<[what: string, alter: (table: Fields) => Fields]>([
  ['missing columns', eachWithout((row, column) => delete row[column])],
  ['empty columns', eachWithout((row, column) => Object.assign(row, { [column]: null }))],
  ['empty rows', withEmptyRows],
])('the game starts with %s in all tables', async (_what, alter) => {
  alterTables(alter);
  const me = await openAs('demo');
  await me.finish(enterTown());
  expect({ screens: me.screens(), faults: faultsOf(me) }).toEqual({ screens: ['TownForm'], faults: [] });
});

test('goods for which an operator names no terms can be bought', async () => {
  alterTables((table, name) => {
    if (name === 'shopInfos') eachRow(table, (row) => delete row.distVerifyType);
    return table;
  });
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP));
  await me.tap('购买', me.findAll('火候手记')[0]!.parent!);
  await me.tap('确定');
  await me.until(() => me.screens().includes('AwardTipForm'));
  expect(faultsOf(me)).toEqual([]);
});

test('an operator without VIP levels can sell ingots', async () => {
  alterTables((table, name) => (name === 'vipInfos' ? {} : table));
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, RECHARGE_TAB));
  expect({ ways: me.findAll('vipBtn'), faults: faultsOf(me) }).toEqual({ ways: [], faults: [] });
});

/** What an operator may take for granted: the top of a list, or a card without a formula. */
const LEFT_OUT: Record<string, string> = {
  cardLevelUpInfos: 'limitLevel',
  cardComposeRule: 'formulaID',
  materialExchanges: 'maxCount',
};

test('what an operator takes for granted keeps nobody from growing cards or trading', async () => {
  alterTables((table, name) => {
    if (LEFT_OUT[name]) eachRow(table, (row) => delete row[LEFT_OUT[name]!]);
    return table;
  });
  const me = await openAs('demo', (player) => {
    for (const propID of [PROPS.flour, PROPS.thimble]) player.props.set(Number(propID), 60);
  });
  // The stand-in makes no card without a formula.
  me.line.reply('logic/card/CardCompose', { code: GAME_CODE.SUCCESS });
  for (const [tab, button] of [
    [COMPOSE_TYPE.CARD_LEVEL, 'levelUpBtn'],
    [COMPOSE_TYPE.COMPOSE, 'cardComposeBtn'],
  ] as const) {
    await me.finish(formMgr.openFormPath(FormPath.COMPOSE_FORM, tab));
    await pickKind(me);
    await me.tap(button);
    formMgr.closeFormPath(FormPath.COMPOSE_FORM);
  }
  await me.finish(formMgr.openFormPath(FormPath.EXCHANGE_FORM, '兑换', Number(PROPS.flour)));
  await me.tap('endBtn');
  await me.tap('endBtn');
  await me.tap('sureBtn');
  expect({
    raised: me.line.calls('logic/card/CardLevelUp').length,
    made: me.line.calls('logic/card/CardCompose').length,
    traded: me.line.calls('logic/prop/RequestExchangePropData').map(({ exchangeCount }) => exchangeCount),
  }).toEqual({ raised: 1, made: 1, traded: [60] });
});

/** Seconds of the game in which a screen opens, unless it waits for something that is missing. */
const PATIENCE = 4;
/** These need the town, or end the session. */
const OTHERS = /^(Town|Wedding|BeginnerGuide)/;

/** Shows an example as far as its records are there, and closes it. Returns what a player may complain about. */
async function tryOut(me: Session, { show }: Example): Promise<string[]> {
  const heard = me.complaints.length;
  let isShown = false;
  // An example names records of our own tables, and fails without them.
  const shown = Promise.resolve()
    .then(show)
    .catch(() => {});
  void shown.then(() => (isShown = true));
  await me.until(() => isShown, PATIENCE).catch(() => {});
  const faults = faultsOf(me, heard);
  formMgr.destroyAllForm();
  return faults;
}

test('no screen shows that a table lacks a column, or rows', async () => {
  const tables = new WatchedTables(withEmptyRows);
  const me = await openAs('demo');
  const { openFormPath } = formMgr;
  vi.spyOn(formMgr, 'openFormPath').mockImplementation(async (path, ...args: unknown[]) =>
    args.includes(undefined) || args.includes(null) ? null : openFormPath.call(formMgr, path, ...(args as [])),
  );
  const examples = (await loadExamples()).filter(({ account, name }) => account === 'demo' && !OTHERS.test(name));
  const readBy = new Map<Example, string[]>();
  const faults: string[] = [];
  for (const example of examples) {
    tables.read.clear();
    faults.push(...(await tryOut(me, example)));
    readBy.set(example, [...tables.read]);
  }

  const tried = new Set<string>();
  for (const [example, columns] of readBy) {
    for (;;) {
      // One column of each table that the screen reads.
      const missing = new Map<string, string>();
      for (const column of columns) if (!tried.has(column)) missing.set(column.split('.')[0]!, column);
      if (!missing.size) break;
      for (const column of missing.values()) tried.add(column);
      tables.loadWithout([...missing.values()]);
      const found = await tryOut(me, example);
      if (found.length) faults.push(`${example.name} without ${[...missing.values()].join(', ')}: ${found.join('\n')}`);
    }
  }
  expect(faults).toEqual([]);
  expect(tried.size).toBeGreaterThan(500);
});
