import { AudioMgr } from '../../core/AudioMgr';
import { AUDIO_FILE_PATH } from '../../define';
import { Button, type Node, type NodeTouchEvent } from '../../engine';

type TapHandler = (event: NodeTouchEvent) => unknown;

const handlers = new WeakMap<Node, TapHandler>();

/**
 * What a button (or a bare node) does when it is tapped, with the button sound. While the handler's promise is
 * pending, further taps do nothing. A second call for the same button replaces the first.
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
  let isBusy = false;
  const onEvent = (event: NodeTouchEvent) => {
    if (isBusy) return;
    if (sound) AudioMgr.instance().playSound(sound);
    const result = handler(event);
    if (!(result instanceof Promise)) return;
    isBusy = true;
    return result.finally(() => {
      isBusy = false;
    });
  };
  const earlier = handlers.get(node);
  if (earlier) node.off(eventName, earlier);
  handlers.set(node, onEvent);
  node.on(eventName, onEvent);
}
