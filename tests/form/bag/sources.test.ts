/** Follows every source that the demo names for a prop, with a player who has come far and with a beginner. */
import { inflate } from 'pako';
import { expect, test } from 'vitest';
import { MODE_PROPS } from '../../../content/tables/modeProps';
import { PROPS } from '../../../content/tables/propIDs';
import { ScrollList } from '../../../src/components/list';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import type { PropFromInfo } from '../../../src/config/records/scene';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import { baseData } from '../../../src/data/baseData';
import { battleServerData } from '../../../src/data/battleServerData';
import { guideData } from '../../../src/data/guide';
import { itemName, propRecord } from '../../../src/data/items';
import { placeOfSource, sourcesNow } from '../../../src/data/places';
import { GAME_PROP_ID, MAP_TYPE, PROP_FROM_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { openItemTips } from '../../../src/dialog/itemTips';
import { game } from '../../../src/engine';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';

/** Tables whose props need no source: these props are paid there, or every player is given them. */
const NO_SOURCES = ['equipOpenSlot', 'equipDetachGem', 'spiceInfos', 'beginnerGuideAward'];

/** Buttons behind which some screens show their awards. With two names, the second button is behind the first. */
const DOORS = [
  ...[
    'awardBtn',
    'shopBtn',
    'hotLoveNode',
    'matchAwardBtn',
    'matchShopBtn 竞技3级以上',
    'matchShopBtn 老鼠 竞技3级以上',
    'awardPropBtn',
    'prestigeShopBtn 通关3层 通关6层',
  ],
  ...['totalAwardBtn', 'goddessAwardBtn', 'seasonAwardBtn', 'dailyAwardBtn', 'RechargeGrid'],
];
/**
 * Sources whose screens don't list the props: players work there, or see pictures, or get some of them by chance or from
 * each other.
 */
const UNLISTED = [
  '交易场',
  '分解',
  '合成屋-强化',
  '成就系统',
  '结婚礼堂',
  '充值',
  '月卡',
  '欢乐转盘',
  '四人团本',
  '组队',
];

/** Sources that only show the next award, and the others once it has been taken. */
const STEPWISE = [
  '任务',
  ...['七日添柴', '首充', '每周热恋值奖励', '每日组队排行'],
  ...['公会任务奖励', '公会战场奖励', '公会远征奖励', '公会组队奖励'],
];

/** One source for each screen and kind of source, with all props that it is said to give. */
function namedSources(): Map<string, { source: PropFromInfo; propIDs: string[] }> {
  // The key joins the source's name and its place, and the place's parts are joined by commas. The
  // same screen with another argument, such as another chapter, is therefore a separate entry.
  // Stages have no name and share a fixed word instead.
  const ways: ReturnType<typeof namedSources> = new Map();
  for (const id of Object.keys(analysesPropConfig.distPropInfos)) {
    for (const source of sourcesNow(analysesConfig.getPropFromInfoByID(id))) {
      const place = placeOfSource(source) ?? [];
      const way = `${source.name || '关卡'} ${place}`;
      const known = ways.get(way);
      // The first source with this key is the one that gets opened later; further ones only add
      // their prop to the list that its screen has to show.
      if (known) known.propIDs.push(source.propID!);
      else ways.set(way, { source, propIDs: [source.propID!] });
    }
  }
  return ways;
}

/** The props that no list and no cell on the screen holds. */
function notOffered(propIDs: readonly string[]): string[] {
  // A list's data includes the rows that are out of sight, so nothing has to be scrolled. The
  // single cells are added for screens that show awards outside a list.
  const lists = game.root.findComponents(ScrollList).map(({ arrItemGridDatas }) => arrItemGridDatas);
  const cells = game.root.findComponents(PropGrid).map(({ itemData }) => itemData);
  const shown = JSON.stringify([lists, cells]);
  // An ID may appear as a quoted string or as a numeric propsId. The quotes and the word boundary
  // keep a short ID from matching the start of a longer one, for example 12 in 123.
  return propIDs.filter((id) => !shown.includes(`"${id}"`) && !new RegExp(`"propsId":${Number(id)}\\b`).test(shown));
}

/**
 * A place begins with the form's path, whose last segment is the screen's name. The slash prevents
 * a match with a name that merely ends the same way. A source without a place counts as not open.
 */
const isOpen = (me: Session, source: PropFromInfo) =>
  me.screens().some((screen) => placeOfSource(source)?.[0].endsWith(`/${screen}`));

/** The props that are neither on the screen nor behind its buttons. */
async function missingIn(me: Session, propIDs: readonly string[]): Promise<readonly string[]> {
  let missing = propIDs;
  // The empty first entry taps nothing, so the screen is searched as it opened before any button
  // is tried.
  for (const door of ['', ...DOORS]) {
    const screens = me.screens();
    for (const step of door.split(' ')) {
      if (step && me.findAll(step).length) await me.tap(step);
      // Only what is still missing is looked for again, so props found behind different buttons
      // add up, and the search ends as soon as nothing is left.
      missing = notOffered(missing);
      if (!missing.length) return missing;
    }
    // A button may also just change the current screen. Closing is right only if the number of
    // screens has grown, as otherwise the screen under test would be closed.
    if (me.screens().length > screens.length) await me.tap('closeBtn');
  }
  return missing;
}

test('whatever the tables give is said to be had somewhere', async () => {
  await openAs('demo');
  const bytes = await analysesConfig.source.loadBytes('config/game/data');
  // The tables are read from the packed data itself, so that tables are covered whatever the
  // config classes make of them.
  const tables: Record<string, unknown> = JSON.parse(inflate(bytes!, { toText: true }));
  const lost = new Set<string>();
  // Descends through objects and arrays alike, since awards are nested at different depths. An
  // entry counts as given only with a propID and a count above zero; a missing count becomes NaN
  // and fails that comparison.
  const look = (value: unknown): void => {
    if (typeof value !== 'object' || !value) return;
    const { propID, propCount } = value as { propID?: string; propCount?: number };
    // Asks for the sources without the filter for the present moment, so one that is closed just
    // now still counts.
    if (propID && Number(propCount) > 0 && !analysesConfig.getPropFromInfoByID(propID).length) lost.add(propID);
    Object.values(value).forEach(look);
  };
  for (const [name, table] of Object.entries(tables)) if (!NO_SOURCES.includes(name)) look(table);
  expect([...lost].map((id) => analysesPropConfig.getPropInfoByID(id)?.propName)).toEqual([]);
});

test('every source of a prop leads to a screen that gives it', async () => {
  const me = await openAs('demo');
  // Failures are collected rather than asserted one by one, so a single run names every source
  // that leads to the wrong place.
  const wrong: string[] = [];
  for (const [way, { source, propIDs }] of namedSources()) {
    await me.finish(baseData.openPropFrom(source));
    // For stages and for the unlisted sources it is enough that the right screen opens.
    const isListed = source.fromType !== PROP_FROM_TYPE.PASS && !UNLISTED.includes(source.name);
    const missing = isListed ? await missingIn(me, propIDs) : [];
    // Normally fewer than 1 prop may be missing, that is none. A stepwise source passes if at
    // least one is shown: with 5 props, up to 4 may be missing.
    const isThere = missing.length < (STEPWISE.includes(source.name) ? propIDs.length : 1);
    if (!isOpen(me, source) || (isListed && !isThere))
      wrong.push(`${way}: ${missing.map((id) => itemName(propRecord(id)))}`);
    // Without this, a form left over from one source could make the next one look open.
    formMgr.destroyAllForm();
  }
  expect({ wrong, faults: me.faults() }).toEqual({ wrong: [], faults: [] });
});

test.each([4, 7])('after stage 1-%i, the sources that are still locked come last', async (stage) => {
  const me = await openAs('fresh', after(1, stage));
  await me.finish(openItemTips(propRecord(PROPS.jujube)));
  await me.wait(0.5);
  const sources = me.find('fromScrollViewNode').getComponent(ScrollList)!.arrItemGridDatas as PropFromInfo[];
  // Only for a stage is the value the ID of a map, so the source's type has to be checked before
  // the map is looked up.
  const isLockedStage = ({ fromType, value }: PropFromInfo) =>
    fromType === PROP_FROM_TYPE.PASS &&
    !battleServerData.checkMapOpenStatus(analysesChapterConfig.getMapInfoById(Number(value))!);
  const open = sources.map((source) => !isLockedStage(source) && guideData.isFormOpen(placeOfSource(source)![0]));
  // Also fails if nothing is locked, as indexOf then gives -1. Passing means that at least four
  // open sources come first.
  expect(open.indexOf(false)).toBeGreaterThan(3);
  // The last open source must stand before the first locked one: with four open and two locked
  // that is 3 < 4, while an open one among the locked would break it.
  expect(open.lastIndexOf(true)).toBeLessThan(open.indexOf(false));
});

/**
 * Gives undefined if the prop has no such source at the moment, which the tests below use to show
 * that a source is left out.
 */
const wayTo = (propID: string, name: string) => {
  const source = sourcesNow(analysesConfig.getPropFromInfoByID(propID)).find((one) => one.name === name);
  return source && placeOfSource(source);
};

test('broken gold is had in the four-player stage, and in teams', async () => {
  await openAs('demo');
  const { BROKEN_GOLD } = GAME_PROP_ID;
  expect([wayTo(BROKEN_GOLD, '四人团本'), wayTo(BROKEN_GOLD, '组队')]).toEqual([
    [FormPath.FOUR_MATCH_FORM],
    [FormPath.TEAM_FORM, MAP_TYPE.BASE],
  ]);
});

test('a prop is not said to be where others have it, or where this player has taken it already', async () => {
  await openAs('demo');
  // A function, because the sources have to be worked out anew after the award status has changed.
  const chapters = () => wayTo(PROPS.coin, '三星奖励');
  const before = chapters();
  // Once chapter 1 is marked with -1, the way leads to chapter 2 instead of disappearing.
  activityServerData.setStarAwardStatusList([{ mapType: MAP_TYPE.BASE, chapterId: 1, awardStatus: -1 }]);
  expect([before, chapters()]).toEqual([
    [FormPath.STAR_AWARD_FORM, MAP_TYPE.BASE, 1],
    [FormPath.STAR_AWARD_FORM, MAP_TYPE.BASE, 2],
  ]);
  // The war order that gives clovers is only for new roles.
  expect([wayTo(PROPS.clover, '战令'), wayTo(PROPS.goldClover, '战令')]).toEqual([
    undefined,
    [FormPath.WAR_ORDER_FORM, 1],
  ]);
  // Another role is opened because the expected war order depends on the player: here it is 0,
  // while the demo role was led to 1.
  await openAs('新人');
  expect(wayTo(PROPS.clover, '战令')).toEqual([FormPath.WAR_ORDER_FORM, 0]);
});

test('between two seasons nothing is said to be on the islands', async () => {
  await openAs('demo');
  const { yeast } = MODE_PROPS;
  const count = () => sourcesNow(analysesConfig.getPropFromInfoByID(yeast.propID)).length;
  const before = count();
  // With an empty list of activities, all 8 sources have to drop out through the filter, although
  // the tables still name them.
  activityServerData.setGameActivityDataList([], 0);
  expect([before, count()]).toEqual([8, 0]);
});
