import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { roomRoleOf } from '../../../sandbox/logic/role';
import type { Player } from '../../../sandbox/Player';
import { FIRST_RESIDENT } from '../../../sandbox/room/residents';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { FORM_EVENT, FormPath } from '../../../src/define/constant';
import type { Session } from '../../play/openAs';

/** One of the town, with a beginner's purse. */
export const addResident = ({ world }: Player) => world.accounts.addExtra(FIRST_RESIDENT, '糯米团', NEW_ROLE);

export function demo2({ world }: Player): Player {
  const { player } = world.accounts.find('demo2')!;
  player.unpack();
  return player;
}

/** As the picker tells it. */
export function pick(me: Session, player: Player): Promise<void> {
  EventListener.emit(FORM_EVENT.MAIL_SELECT_ROLE_DATA, roomRoleOf(player));
  return me.wait();
}

export async function closeAward(me: Session): Promise<void> {
  await me.wait(1);
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait();
}
