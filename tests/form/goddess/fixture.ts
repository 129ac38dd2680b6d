import type { Session } from '../../play/openAs';

/** From the open hub: takes the first card of each offer until the team is full. */
export async function fillTeam(me: Session): Promise<void> {
  await me.tap('选择卡牌');
  await me.wait(0.6);
  for (let picks = 0; picks < 9 && me.findAll('selectCardBtn').length; picks++) {
    await me.tap('选择');
    await me.wait(0.6);
  }
  await me.tap('closeBtn', me.find('GoddessSelectCardForm'));
}
