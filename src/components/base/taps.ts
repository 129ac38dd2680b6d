import { AudioMgr } from '../../core/AudioMgr';
import { hold } from '../../core/pending';
import { waits } from '../../core/waits';
import { AUDIO_FILE_PATH } from '../../define';
import { Button, DOUBLE_TAP_MS, input, type Node, type NodeTouchEvent } from '../../engine';

type TapHandler = (event: NodeTouchEvent) => unknown;

const handlers = new WeakMap<Node, TapHandler>();
const tapTimes = new WeakMap<Node, number>();

/**
 * Whether this tap is the second half of a double tap at this place. Ask it for buttons that spend something and stay
 * where they are: if the server answers quickly, the button takes taps again before the second tap comes. Buttons that
 * replace each other at one place all give the node of that place.
 */
export function isDoubleTap(place: Node): boolean {
  const { touchStart, touchTime } = input;
  if (touchStart - (tapTimes.get(place) ?? Number.NEGATIVE_INFINITY) < DOUBLE_TAP_MS) return true;
  tapTimes.set(place, touchTime);
  return false;
}

/** The sound of a tap. `onTap` plays it by itself; what menus, lists and cells call has to do so. */
export const playTap = (): void => AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);

/**
 * Sets what a button (or a bare node) does when it is tapped, with the button sound. While the handler's promise is
 * pending, further taps do nothing, unless the cell or screen is filled anew meanwhile. Buttons that call a server use
 * `onRequest`. A second call for the same button replaces the first.
 */
export function onTap(
  target: Button | Node | null,
  handler: TapHandler,
  options: { sound?: string | null } = {},
): void {
  if (!target) return;
  const node = target instanceof Button ? target.node : target;
  const eventName = node.getComponent(Button) ? 'click' : 'touch-end';
  const { sound = AUDIO_FILE_PATH.BUTTON } = options;
  const onEvent = (event: NodeTouchEvent) => {
    const busy = hold(node);
    if (!busy) return;
    let result: unknown;
    try {
      if (sound) AudioMgr.instance().playSound(sound);
      result = handler(event);
    } finally {
      if (!(result instanceof Promise)) busy.giveBack();
    }
    if (result instanceof Promise) return waits.for(result, busy.giveBack).finally(busy.giveBack);
  };
  const earlier = handlers.get(node);
  if (earlier) node.off(eventName, earlier);
  handlers.set(node, onEvent);
  node.on(eventName, onEvent);
}
