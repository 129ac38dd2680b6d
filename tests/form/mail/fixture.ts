import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { roomRoleOf } from '../../../sandbox/logic/role';
import type { Player } from '../../../sandbox/Player';
import { FIRST_RESIDENT } from '../../../sandbox/room/residents';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { PropGrid } from '../../../src/form/base/PropGrid';
import type { Session } from '../../play/openAs';

/** A resident of the town, with a beginner's money. */
export const addResident = ({ world }: Player) => world.accounts.addInvented(FIRST_RESIDENT, '糯米团', NEW_ROLE);

export function demo2({ world }: Player): Player {
  const { player } = world.accounts.find('demo2')!;
  player.unpack();
  return player;
}

/** Chooses a receiver or a partner, as the screen for that does. */
export function pick(me: Session, player: Player): Promise<void> {
  EventListener.emit(FORM_EVENT.MAIL_SELECT_ROLE_DATA, roomRoleOf(player));
  return me.wait();
}

/** Opens the mail with this title, wherever it stands in the list. */
export const read = (me: Session, title: string): Promise<void> => me.tap(title, me.find('mailListNode'));

/** Attaches a prop to the mail that is being written. */
export function attach(me: Session, propId: number): Promise<void> {
  const cells = me.find('propsListNode').findComponents(PropGrid);
  return me.tap(cells.find(({ itemData }) => itemData?.propsId === propId)!.node);
}

export async function closeAward(me: Session): Promise<void> {
  await me.wait(1);
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait();
}
