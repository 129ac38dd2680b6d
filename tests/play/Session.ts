import { vi } from 'vitest';
import type { Player } from '../../sandbox/Player';
import { Unseen } from '../../src/components/kit';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { EditBox, game, input, Label, Mask, type Node, type Point, RichText } from '../../src/engine';
import { play, settle, tap, tapBlindly, type, typeInto } from '../../src/engine/headless';
import type { CallResult } from '../../src/net/rpc/frames';
import type { Line } from './Line';
import './printedNodes';

const FRAME = 1 / 60;
/** A screen loads, then calls the server, and then loads what the reply names. */
const ROUNDS = 3;
const LONGEST_WAIT = 60;
/** How many of the latest errors, and of the latest failed calls, are told when something is not there. */
const CAUSES_TOLD = 5;
/** What a missing value or label looks like on the screen, or a template that nobody has filled in. */
const SLIP = /undefined|NaN|\[object |\b(null|none|Infinity)\b|%[ds]|\$\d|\{0x|\[\w+[a-z]\w*\]/;

/**
 * A node, or a text that finds one: its own name, the field that a screen binds it to, or the whole text that it shows.
 */
type Target = Node | string;

const shownBelow = (node: Node): Node[] => (node.active ? [node, ...node.children.flatMap(shownBelow)] : []);
const allBelow = (node: Node): Node[] => [node, ...node.children.flatMap(allBelow)];
/** The outermost inactive node that hides this one: the node itself, or one in which it lies. */
const hiderOf = (node: Node | null): Node | null => node && (hiderOf(node.parent) ?? (node.active ? null : node));
const textOf = (node: Node) =>
  node.getComponent(Label)?.text ?? node.getComponent(RichText)?.text.replace(/<[^>]*>/g, '');

/** Whether the node lies in the part of a list that the player has to scroll to. */
const isScrolledAway = (node: Node, middle = node.seenMiddle): boolean =>
  node.getComponents(Mask).some((mask) => mask.enabled && !mask.shows(middle)) ||
  (node.parent !== null && isScrolledAway(node.parent, middle));

const fits = (name: string) => (node: Node) =>
  node.name === name || node.name.endsWith(`$${name}`) || textOf(node) === name;

/** Whether a window that has just come up by itself takes no taps yet. */
const isUnseen = (node: Node): boolean => input.hit(node.seenMiddle)?.getComponent(Unseen) != null;

/** A player at the screen. Time passes only where a test waits. */
export class Session {
  /** Taps that a test still waits for. Another tap meanwhile is the second half of a double tap. */
  private taps = 0;

  constructor(
    /** The player as the stand-in server knows him. */
    readonly player: Player,
    readonly line: Line,
    /** Every toast since the login, also those that have gone. */
    readonly toasts: string[],
    readonly complaints: readonly string[],
  ) {}

  /** Waits some frames until all loading and all calls have ended, and then lets so many seconds pass. */
  async wait(seconds = 0): Promise<void> {
    await this.rest();
    if (!seconds) return;
    await play(seconds);
    await this.rest();
  }

  /**
   * Lets time pass until the work is done: `await me.finish(formMgr.openFormPath(FormPath.BAG_FORM))`. A call of the
   * client also ends with the reply of a slow server, for which the client no longer waits.
   */
  async finish<T>(work: T): Promise<Awaited<T>> {
    let isDone = false;
    void Promise.allSettled([work]).then(() => (isDone = true));
    await this.until(() => isDone);
    const result = await work;
    const { late } = (result ?? {}) as Extract<CallResult, { isSucc: false }>;
    const heard = late && (await Promise.race([late, settle()]));
    return heard ? (heard as Awaited<T>) : result;
  }

  /** Lets time pass until something is true. */
  async until(isTrue: () => unknown, seconds = LONGEST_WAIT): Promise<void> {
    for (let left = seconds; !isTrue(); left -= ROUNDS * FRAME) {
      if (left < 0) throw new Error(`Waited ${seconds} s in vain, seeing: ${this.situation()}`);
      await this.rest();
    }
    await this.rest();
  }

  /** The shown nodes that fit, from back to front. */
  findAll(name: string, within = game.root): Node[] {
    return shownBelow(within).filter(fits(name));
  }

  /** The foremost shown node that fits. */
  find(target: Target, within = game.root): Node {
    const found = typeof target === 'string' ? this.findAll(target, within).at(-1) : target;
    if (found) return found;
    const hider = hiderOf(allBelow(within).find(fits(String(target))) ?? null);
    const why = hider ? ` (the node "${hider.name}" is inactive)` : '';
    throw new Error(`"${target}" is not to be seen${why}, but: ${this.situation(within)}`);
  }

  /**
   * Whatever lies on top of the target gets the tap. Two calls before an `await` are a double tap. A player looks at what
   * has come up by itself before he taps it.
   */
  tap(target: Target, within = game.root): Promise<void> {
    const node = this.find(target, within);
    if (typeof target === 'string' && isScrolledAway(node))
      throw new Error(`"${target}" is scrolled out of sight. The first one in a list is me.findAll('${target}')[0].`);
    if (isUnseen(node)) return this.wait(0.5).then(() => this.tap(node));
    tap(node, this.taps > 0);
    this.taps++;
    return this.rest().finally(() => this.taps--);
  }

  /** Taps as the second half of a double tap, even if the player has waited after the first half. */
  tapAgain(target: Target | Point, within = game.root): Promise<void> {
    tap(typeof target === 'string' ? this.find(target, within) : target, true);
    return this.rest();
  }

  /** Taps one spot so many times, twice per second, as players do on a slow line, whatever comes up there. */
  async tapOn(target: Target, times: number): Promise<void> {
    const at = this.find(target).seenMiddle;
    for (let i = 0; i < times; i++) {
      tapBlindly(at);
      for (let time = 0; time < 0.5; time += FRAME) {
        await vi.dynamicImportSettled();
        await this.line.drain();
        await play(FRAME);
      }
    }
  }

  type(box: Target, text: string): Promise<void> {
    type(this.find(box), text);
    return this.rest();
  }

  /** Types without leaving the box, as a player does who then taps a button. */
  typeInto(box: Target, text: string): Promise<void> {
    typeInto(this.find(box), text);
    return this.rest();
  }

  /** The text in the box. */
  typed(box: Target): string {
    return this.find(box).getComponent(EditBox)!.text;
  }

  /** The texts that are shown, without their markup. */
  texts(within: Target = game.root): string[] {
    return shownBelow(this.find(within)).flatMap((node) => textOf(node) || []);
  }

  /** The names of the screens that are showing, but for the message overlay, which always is. */
  screens(): string[] {
    return [...formMgr.allForms.keys()]
      .filter((path) => path !== FormPath.SYSTEM_MESSAGE_FROM && formMgr.checkFormIsShowing(path))
      .map((path) => path.split('/').at(-1)!);
  }

  /**
   * Errors and warnings of the client and the stand-in server, calls that nobody answers, and slips in the shown texts.
   * @param heard how many of the complaints an earlier call has already returned
   */
  faults(heard = 0): string[] {
    const slips = this.texts().filter((text) => SLIP.test(text));
    return [
      ...this.complaints.slice(heard),
      ...[...this.line.unanswered].map((route) => `no answer to ${route}`),
      ...slips.map((text) => `shows "${text}"`),
    ];
  }

  /** For the message of a failed test: the texts that are shown, and what may have kept the wanted one away. */
  private situation(within = game.root): string {
    const causes = Object.entries({
      'still opening': [...formMgr.loadings.keys()],
      logged: this.complaints,
      'calls that failed': this.line.failedCalls(),
    })
      .filter(([, entries]) => entries.length)
      .map(([kind, entries]) => `${kind}: ${entries.slice(-CAUSES_TOLD).join('\n  ')}`);
    return [this.texts(within).join(' | '), ...causes].join('\n');
  }

  private async rest(): Promise<void> {
    let round = 0;
    do {
      await vi.dynamicImportSettled();
      await this.line.drain();
      await play(FRAME);
      // What a slow server has sent still has to arrive and to be drawn.
      round = this.line.isLate ? 0 : round + 1;
    } while (round < ROUNDS);
  }
}
