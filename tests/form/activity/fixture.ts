import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { TimeUtil } from '../../../src/core/timeUtil';
import { baseData } from '../../../src/data/baseData';
import { FormPath } from '../../../src/define/client';
import type { Node } from '../../../src/engine';
import { ActivityListItem } from '../../../src/form/activity/ActivityListItem';
import type { Session } from '../../play/openAs';

export const CLAIM = 'logic/activity/ReceiveGameActivityReward';

/** For `openAt`: today is the last day of a round of activities, which takes 28 days. */
export const endRoundToday = ({ world }: Player): void => {
  world.kept.activityRounds = { time: TimeUtil.systemZeroTime(-27, world.now()) };
};

export const openHub = async (me: Session, tab: number, entry = 0) =>
  (await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, tab, entry)))!;

/** The visible rows, from the top. */
export const rowsOf = (me: Session): Node[] =>
  me
    .findAll('descLabel')
    .map((label) => label.parent!.parent!)
    .sort((a, b) => b.y - a.y);

/** The row with this text, for example its task. */
export const rowOf = (me: Session, text: string): Node => {
  const row = rowsOf(me).find((one) => me.texts(one).includes(text));
  if (!row) throw new Error(`no row says "${text}"`);
  return row;
};

export const entryOf = (row: Node) => row.getComponent(ActivityListItem)!.itemData!;

/** The text of a row's button, or of the seal in its place. */
export const actionOf = (me: Session, text: string) => me.texts(rowOf(me, text)).at(-1);
export const actionsOf = (me: Session) => rowsOf(me).map((row) => me.texts(row).at(-1));

export async function closeAward(me: Session): Promise<void> {
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait(0.6);
}

export const dotsOf = (path: string) => Object.keys(baseData.distRedDotDataList[path] ?? {}).map(Number);
