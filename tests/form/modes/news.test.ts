/*
 * Checks that screens which are already open follow what the server tells. Each row of the table
 * names a form, a change on the sandbox's player, and a reader that is applied once before the
 * change and once after it.
 */
import { expect, test } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { ROLE_BASE_ID as ID, MAP_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { Button } from '../../../src/engine';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';

const text = (name: string) => (me: Session) => me.texts(name).join();
const canStart = (me: Session) => me.find('startBattleBtn').getComponent(Button)!.interactable;

const set = (id: ID, value: number) => (player: Player) => player.setValues({ [id]: value });
/**
 * Pushes the notice of a win with three stars, which raises a total from 27 to 30 when the map had
 * none before.
 */
const winStars = (mapId: number) => (player: Player) =>
  player.push('logic/notify/NotifyUpdateMapData', { mapData: { mapId, mapStar: 3, passTime: 60 } });
/**
 * Adds five tickets to those in the bag, so the number after the slash goes from 20 to 25.
 */
const giveGolemTickets = (player: Player) =>
  player.changeProps(new Map([[MathUtil.hex2int(analysesChapterConfig.getDemonicPassList()[0]!.propID), 5]]));

test.each<[string, (player: Player) => void, (me: Session) => unknown, before: unknown, after: unknown]>([
  [FormPath.FUSION_FORM, set(ID.DAILY_FUSION_COUNT, 7), text('dailyPassCountLabel'), '5', '7'],
  [FormPath.VOLCANO_FORM, set(ID.VOLCANO_INDEX, 0), canStart, true, false],
  [FormPath.MAGIC_TOWER_FORM, set(ID.MAGIC_TOWER_CHAPTER_INDEX, 0), canStart, true, false],
  [FormPath.DEMONIC_FORM, giveGolemTickets, text('ticketPropNode'), '1/20', '1/25'],
  [FormPath.ELITE_FORM, winStars(10110), text('starCountLabel'), '27/90', '30/90'],
  [FormPath.CHAPTER_FORM, winStars(10110), text('starCountLabel'), '22/30', '25/30'],
])('%s shows what the server tells while it is open', async (path, tell, read, before, then) => {
  const me = await openAs('demo', after(1, 9));
  // The volcano's form is the one here that needs to be told its type of map.
  await me.finish(formMgr.openFormPath(path, ...(path === FormPath.VOLCANO_FORM ? [MAP_TYPE.VOLCANO] : [])));
  const seen = read(me);
  tell(me.player);
  await me.wait();
  expect({ before: seen, after: read(me), faults: me.faults() }).toEqual({ before, after: then, faults: [] });
});
