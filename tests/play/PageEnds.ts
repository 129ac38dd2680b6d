import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { FormPath } from '../../src/define/client';
import { game } from '../../src/engine';
import { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { Line } from './Line';
import type { Session } from './openAs';

/** The lowest odds of an end, so that a page also ends late in a battle. */
const LEAST_ODDS = 1 / 400;
/** How much more often calls are cut for which the player has paid. */
const DEAR = 6;

/**
 * Ends the client's page by chance, as a phone does: between two inputs, when a call sets out, or when the server has
 * carried it out and its reply is on the way. A rare moment, such as a prize or a purchase, is cut as often as a long
 * battle.
 */
export class PageEnds {
  /** Where the page has ended, the latest last. */
  readonly places: string[] = [];
  private readonly visits = new Map<string, number>();
  /** What the device had stored when the page ended. Null while the page is open. */
  stored: Record<string, unknown> | null = null;

  /** @param odds of an end when the player comes to a place for the first time: the next time they are half of that */
  constructor(private readonly odds: number) {}

  /**
   * The next page has opened. From now on, calls on its line may be cut.
   * @param isDear tells whether the player has paid for the call: such calls are cut more often
   */
  watch(line: Line, isDear: (route: string) => boolean = () => false): void {
    this.stored = null;
    line.endsAt = (way, route) =>
      way === 'up' ? this.visit(`the call ${route}`) : this.visit(`the reply to ${route}`, isDear(route) ? DEAR : 1);
  }

  /** The page may end between two inputs, too. Call this after each of them. */
  look(me: Session): void {
    if (!this.stored && this.visit(placeOf(me))) me.line.end();
  }

  private visit(place: string, weight = 1): boolean {
    const visits = (this.visits.get(place) ?? 0) + 1;
    this.visits.set(place, visits);
    if (Math.random() > weight * Math.max(this.odds / visits, LEAST_ODDS)) return false;
    // The old page's code runs on for some frames, and may still change what it has stored.
    this.stored = structuredClone(local.jsonData);
    this.places.push(place);
    return true;
  }
}

/** The foremost screen, and what else tells the moment: "BattleForm, fighting", or "BeginnerGuideForm, row 305". */
function placeOf(me: Session): string {
  const screen = me.screens().findLast((name) => name !== 'CurrencyView') ?? 'no screen';
  const row = formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id;
  const isFighting = game.root.findComponent(BattleBaseScene)?.isPlaying;
  return screen + (row ? `, row ${row}` : '') + (isFighting ? ', fighting' : '');
}
