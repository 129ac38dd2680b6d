import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { FormPath } from '../../../src/define/constant';
import type { Node } from '../../../src/engine';
import { ActivityListItem } from '../../../src/form/activity/ActivityListItem';
import type { Session } from '../../play/openAs';

export const CLAIM = 'logic/activity/ReceiveGameActivityReward';

export const openHub = async (me: Session, tab: number, entry = 0) =>
  (await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, tab, entry)))!;

/** The rows that show, from the top. */
export const rowsOf = (me: Session): Node[] =>
  me
    .findAll('descLabel')
    .map((label) => label.parent!.parent!)
    .sort((a, b) => b.y - a.y);

export const entryOf = (row: Node) => row.getComponent(ActivityListItem)!.itemData!;

/** What each row's button or seal reads. */
export const actionsOf = (me: Session) => rowsOf(me).map((row) => me.texts(row).at(-1));

export async function closeAward(me: Session): Promise<void> {
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait(0.6);
}

export const dotsOf = (path: string) => Object.keys(baseData.distRedDotDataList[path] ?? {}).map(Number);
