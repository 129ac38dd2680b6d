/** A player who claims all that the town's red dots announce finds no dots afterwards, and nothing else to claim. */
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { AWARD_TYPE, ACTIVITY_ID as ID, MAP_TYPE } from '../../../src/define';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import { Button, game } from '../../../src/engine';
import { hubTabs } from '../../../src/form/activity/hubMenu';
import { openAs, type Session } from '../../play/openAs';
import { dotsOf } from '../activity/fixture';

/**
 * The anchor at the start keeps out labels such as 已领取, which only end in the word. Nothing is
 * anchored at the end, so longer labels that begin with it count too.
 */
const CLAIM = /^(领 ?取|一键领取)/;
const { GUILD_WELFARE, GUILD_ACTIVITY } = GUILD_MENU_INDEX;

/** A screen with its arguments. */
type Stop = [path: string, args?: unknown[]];
const times = <T>(count: number, make: (i: number) => T) => Array.from({ length: count }, (_, i) => make(i));

/**
 * Each row names the screen whose dot is watched and the stops where its awards are claimed, which
 * may be other screens: the goddess dot is checked against three award screens. The stops are
 * functions because `hubTabs()` is to be read after the session has opened, not while the tests
 * are being collected.
 */
const WAYS: [path: string, stops: () => Stop[]][] = [
  [
    FormPath.COLLECT_FORM,
    () => [
      [FormPath.COLLECT_FORM, [AWARD_TYPE.TOTAL_COLLECT]],
      ...times(7, (i): Stop => [FormPath.COLLECT_AWARD_FORM, [AWARD_TYPE.CARD_COLLECT + i]]),
    ],
  ],
  [
    FormPath.STAR_AWARD_FORM,
    () =>
      [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE].flatMap((type) =>
        times(5, (i): Stop => [FormPath.STAR_AWARD_FORM, [type, i + 1]]),
      ),
  ],
  [
    FormPath.LOGIN_AWARD_FORM,
    () => [
      [FormPath.LOGIN_AWARD_FORM, [1]],
      [FormPath.LOGIN_AWARD_FORM, [2]],
    ],
  ],
  [
    FormPath.ACTIVITY_FORM,
    () =>
      hubTabs().flatMap(({ menuIndex, arrSubMenuLabelList = [] }) =>
        arrSubMenuLabelList.map(({ subMenuIndex }): Stop => [FormPath.ACTIVITY_FORM, [menuIndex, subMenuIndex]]),
      ),
  ],
  [FormPath.DAILY_RECHARGE_FROM, () => [[FormPath.DAILY_RECHARGE_FROM]]],
  [FormPath.GODDESS_FORM, () => times(3, (i): Stop => [FormPath.ACTIVITY_AWARD_FORM, [ID.GODDESS, i]])],
  [FormPath.VIP_FORM, () => [[FormPath.VIP_FORM], [FormPath.TOTAL_RECHARGE_AWARD_FORM]]],
  [FormPath.TASK_FORM, () => [[FormPath.TASK_FORM]]],
  [FormPath.FUSION_TASK_FORM, () => [[FormPath.FUSION_TASK_FORM]]],
  [FormPath.ACHIEVE_FORM, () => [[FormPath.ACHIEVE_FORM]]],
  [
    FormPath.GUILD_FORM,
    () => [
      [FormPath.GUILD_FORM, [GUILD_WELFARE, 2]],
      [FormPath.GUILD_FORM, [GUILD_ACTIVITY, 0]],
    ],
  ],
  [FormPath.SHOP_FROM, () => [[FormPath.DAILY_MONTH_AWARD_FORM]]],
  [FormPath.WAR_ORDER_FORM, () => times(3, (i): Stop => [FormPath.WAR_ORDER_FORM, [i]])],
  [FormPath.RANK_AWARD_DATA_FORM, () => [[FormPath.RANK_AWARD_DATA_FORM]]],
  [FormPath.OPEN_GROUP_RANK_FORM, () => [[FormPath.OPEN_GROUP_RANK_FORM]]],
];

/**
 * The props are spread into entries because a Map would turn into `{}` in JSON. Of equips and
 * cards only the number is compared, so a change within one of them goes unnoticed.
 */
const possessions = ({ player: { values, props, equips, cards } }: Session) =>
  JSON.stringify([values, [...props], equips.size, cards.size]);

/**
 * The search covers the whole scene and not one form, so `takeAll` has to destroy the other forms
 * beforehand.
 */
const claimButtons = (me: Session) =>
  game.root
    .findComponents(Button)
    .filter(({ node, interactable }) => interactable && node.activeInHierarchy)
    .filter(({ node }) => me.texts(node).some((text) => CLAIM.test(text)));

/**
 * A claim is judged by its effect on the player and not by the button: a tap that changes no
 * possessions returns false. The award tip is closed before the next button gets its turn, since a
 * tap misses a covered button.
 */
async function takes(me: Session, { node }: Button): Promise<boolean> {
  const before = possessions(me);
  await me.tap(node);
  if (me.screens().includes('AwardTipForm')) {
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.wait(0.6);
  }
  return possessions(me) !== before;
}

/**
 * Claims all awards of a screen. It is opened again until there are no more, since a claim may bring up other rows.
 * Returns for each award whether a red dot had announced it.
 */
async function takeAll(me: Session, [path, args = []]: Stop, hasDot: () => boolean): Promise<boolean[]> {
  const announced: boolean[] = [];
  // Starting at -1 lets the first round run. If that round takes two awards, `before` is 0 and the
  // length 2, so a second round follows; when it takes none, both are 2 and the loop ends.
  for (let before = -1; before < announced.length; ) {
    before = announced.length;
    formMgr.destroyAllForm();
    await me.finish(formMgr.openFormPath(path, ...args));
    for (const button of claimButtons(me)) {
      // The dot is read before the tap, because claiming the last award may put it out.
      const dot = hasDot();
      if (await takes(me, button)) announced.push(dot);
    }
  }
  return announced;
}

test.each(WAYS)('%s', async (path, stopsOf) => {
  const me = await openAs('demo');
  // The dot belongs to the row's `path`, whichever stop is being emptied, and is worked out anew
  // for each reading.
  const hasDot = () => {
    baseData.checkRedDot();
    return dotsOf(path).length > 0;
  };
  baseData.updateChapterStarCount();
  const announced: boolean[] = [];
  for (const stop of stopsOf()) announced.push(...(await takeAll(me, stop, hasDot)));
  // Without this line a row where nothing could be claimed would pass, as an empty list contains
  // no `false` either.
  expect(announced).toContain(true);
  expect(announced).not.toContain(false);
  // What the hub sells for game currencies can still be bought.
  expect({ hasDot: hasDot(), faults: me.faults() }).toEqual({ hasDot: path === FormPath.ACTIVITY_FORM, faults: [] });
});

/** What a dot announces besides awards: something can be used or improved. */
test.each([
  [FormPath.BAG_FORM, [3], '使用'],
  [FormPath.TRAIN_SKILL_FORM, [], '训练'],
  [FormPath.COOKERY_FROM, [], '升级'],
  [FormPath.PRIVILEGE_FORM, [], '使用'],
  [FormPath.WISH_AWARD_FORM, [], '许愿一次'],
])('%s', async (path, args, button) => {
  const me = await openAs('demo');
  baseData.checkRedDot();
  // The dot has to be there before the button is used; otherwise the change below would prove
  // nothing about what it announces.
  expect(dotsOf(path)).not.toEqual([]);
  await me.finish(formMgr.openFormPath(path as string, ...args));
  const before = possessions(me);
  await me.tap(me.findAll(button)[0]!);
  await me.wait(0.3);
  expect({ hasChanged: possessions(me) !== before, faults: me.faults() }).toEqual({ hasChanged: true, faults: [] });
});
