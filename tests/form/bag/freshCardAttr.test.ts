/*
 * Checks the pop-up that prolongs a card's talents with a material. The tests give the player some
 * materials, open the pop-up on a card with a chosen remaining time, and compare the time label
 * with the materials that are left. Together they cover rounding, repeated taps, refusals, pushes
 * for other cards and a lost reply.
 */
import { expect, it } from 'vitest';
import { PROPS, type PropName } from '../../../content/tables/propIDs';
import { analysesCardConfig, FOREVER } from '../../../src/config/analysesCardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { refusalText, UNHEARD } from '../../../src/dialog/request';
import { AttrGrid } from '../../../src/form/base/AttrGrid';
import type { Session } from '../../play/openAs';
import { cellWith } from '../base/fixture';
import { held, owning } from '../tips/dialogs';

const RENEW = 'logic/card/CardAttrFresh';
const HOUR = 3600;

/** Opens the pop-up for a card with two talents, which last for so many hours more. */
async function show(me: Session, hours: number) {
  const card = analysesCardConfig.updateCardRandAttr({ ...[...me.player.cards.values()][0]!, level: 12 }, null);
  // The cap turns an infinite number of hours into FOREVER, the value that stands for talents
  // without an end.
  card.randAttrTime = Math.min(FOREVER, me.player.world.now() + hours * HOUR);
  me.player.updateCards([card]);
  await me.wait();
  // The player's data is updated before the pop-up opens, and the pop-up gets a copy of its own,
  // so assigning a field there leaves this card as it is.
  await me.finish(formMgr.openFormPath(FormPath.FRESH_CARD_ATTR_FORM, '天赋保鲜', { ...card }));
}
const choose = (me: Session, material: PropName) => me.tap(cellWith(PROPS[material]));
const time = (me: Session) => me.texts('expiredTimeLabel')[0];

// The label counts whole days: 243 hours are 10 days and 3 hours, which gives 10. With 20 hours no
// whole day is left, so the label already reads as expired.
it.each([
  [Number.POSITIVE_INFINITY, '[永久]'],
  [243, '[10天]'],
  [20, '[过期]'],
  [-100, '[过期]'],
])('shows talents that hold for %d hours as %s', async (hours, text) => {
  const me = await owning({});
  await show(me, hours);
  // Both talent icons have to stay visible even when the time has run out.
  const icons = me.findAll('AttrGrid').map((node) => node.getComponent(AttrGrid)!.parts.isShown('attrIconNode'));
  expect({ time: time(me), icons, faults: me.faults() }).toEqual({ time: text, icons: [true, true], faults: [] });
});

it('renews once for a double tap, again with the same material, and at last for good', async () => {
  const me = await owning({ talentWater: 2, talentSeal: 2 });
  await show(me, 27);
  await choose(me, 'talentWater');
  expect(me.texts('freshLabel')).toEqual(['天赋泉水']);
  // The reply comes between the two taps.
  await me.tap('保鲜');
  await me.tapAgain('保鲜');
  await me.wait(1);
  // 27 hours are 1 day and 3 hours, and one water adds 30 days, hence 31. If the second tap had
  // counted as well, no water would be left.
  expect({ time: time(me), water: held('talentWater'), material: me.texts('freshLabel') }).toEqual({
    time: '[31天]',
    water: 1,
    material: ['天赋泉水'],
  });
  // The material is not chosen again here: it stays selected after a renewal as long as the player
  // has more of it.
  await me.tap('保鲜');
  expect({ time: time(me), water: held('talentWater') }).toEqual({ time: '[61天]', water: 0 });
  await choose(me, 'talentSeal');
  await me.wait(1);
  await me.tap('保鲜');
  await me.wait(1);
  await me.tap('保鲜');
  // The first seal makes the talents permanent, and the second attempt is refused without using
  // one up, so 2 - 1 = 1 is left.
  expect({ time: time(me), seals: held('talentSeal') }).toEqual({ time: '[永久]', seals: 1 });
  expect(me.texts()).toContain(refusalText(GAME_CODE.CARD_RAND_ATTR_FOREVER));
});

it("takes no material that the player lacks, and no other card's push", async () => {
  const me = await owning({ talentWater: 0 });
  await show(me, 50);
  await choose(me, 'talentWater');
  await me.tap('保鲜');
  // This push concerns the player's second card. If the pop-up took it for its own, the label
  // would read as permanent instead of 2 days, which is what 50 hours give.
  me.player.updateCards([{ ...[...me.player.cards.values()][1]!, randAttrTime: FOREVER }]);
  await me.wait();
  expect({ toasts: me.toasts, calls: me.line.calls(RENEW), time: time(me) }).toEqual({
    toasts: ['请先选好保鲜材料'],
    calls: [],
    time: '[2天]',
  });
});

it('spends no second material after a lost reply', async () => {
  const me = await owning({ talentWater: 5 });
  await show(me, 3);
  await choose(me, 'talentWater');
  me.line.lose(RENEW);
  await me.tap('保鲜');
  await me.until(() => me.texts().includes(UNHEARD));
  await me.tap('确定');
  await me.tap('保鲜');
  // Two taps, but one renewal: 3 hours plus 30 days read as 30 days. A second one would leave 3
  // waters and show 60 days.
  expect({ water: held('talentWater'), time: time(me) }).toEqual({ water: 4, time: '[30天]' });
  await me.tap('closeBtn');
  expect(me.screens()).toEqual([]);
});
