import { afterEach, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { ROLE_BASE_ID } from '../../../src/define';
import { type COMPOSE_TYPE, FormPath } from '../../../src/define/client';
import { CardGrid } from '../../../src/form/base/CardGrid';
import type { CardData } from '../../../src/protocols/records';
import { openAs, type Session } from '../../play/openAs';

export const XIAOLONG = Number(FOOD_IDS.xiaolong);

afterEach(() => void vi.mocked(Math.random).mockRestore?.());
export const withRoll = (roll: number) => vi.spyOn(Math, 'random').mockReturnValue(roll);
export const withLuck = (isLucky: boolean) => withRoll(isLucky ? 0 : 0.9999);

/** Opens the compose house for a player with these cards. Their unique ids are c0, c1 and so on. */
export async function inHouseWith(
  tab: COMPOSE_TYPE,
  cards: Partial<CardData>[],
  prepare?: (player: Player) => void,
): Promise<Session> {
  const me = await openAs('demo', (player) => {
    player.cards.clear();
    for (const [i, card] of cards.entries())
      player.cards.set(`c${i}`, { ...player.newCard(XIAOLONG), uniqueId: `c${i}`, ...card });
    prepare?.(player);
  });
  await me.finish(formMgr.openFormPath(FormPath.COMPOSE_FORM, tab));
  await me.wait();
  return me;
}

export const inHouse = (tab: COMPOSE_TYPE, ...cards: Partial<CardData>[]) => inHouseWith(tab, cards);

export const cells = (me: Session) =>
  me
    .find('cardScrollViewNode')
    .findComponents(CardGrid)
    .filter(({ node }) => node.active);
/** Taps a kind of card, in the tabs that list kinds. */
export const pickKind = (me: Session, cardId = XIAOLONG) =>
  me.tap(cells(me).find((cell) => cell.itemData?.cardId === cardId)!.node);

/** Taps the player's own cards by their places: those with most stars come first. */
export async function pick(me: Session, ...places: number[]) {
  for (const place of places) await me.tap(cells(me).find((cell) => cell.scrollItemIdx === place)!.node);
}
export const stars = ({ player }: Session) => [...player.cards.values()].map(({ level }) => level);
export const coins = ({ player }: Session) => player.value(ROLE_BASE_ID.COIN);
