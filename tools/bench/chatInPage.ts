/** Runs in the browser: lets lines arrive in the open chat as the comm client does. */
import { EventListener } from '../../src/core/EventListener';
import { gameServerData } from '../../src/data/gameServerData';
import { COMM_CANNEL, MESSAGE_TYPE } from '../../src/define';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../src/define/client';
import { game, RichText } from '../../src/engine';

/**
 * Registered with `once`, so each call waits for a single draw and leaves no listener behind.
 */
const nextFrame = () => new Promise<void>((resolve) => game.once('after-draw', resolve));
let count = 0;

/**
 * Senders rotate through 90001 to 90006 and the phrase repeats 0 to 6 times, so line lengths vary:
 * count 8 gives 90003 and one repeat.
 */
function receive(): void {
  count++;
  const line = {
    messageType: MESSAGE_TYPE.HALL,
    channel: COMM_CANNEL.HALL,
    uin: 90001 + (count % 6),
    roleName: '街坊',
    message: `第${count}句<img src=emoji01>${'老鼠又来了，'.repeat(count % 7)}`,
  };
  gameServerData.setChatMessageDataList(line);
  EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_MESSAGE_DATA, line);
}

export async function rest(frames: number): Promise<void> {
  for (let i = 0; i < frames; i++) await nextFrame();
}

export async function flood(lines: number): Promise<void> {
  for (let i = 0; i < lines; i++) receive();
  // Gives the chat 30 frames to show the flood before its texts are searched.
  await rest(30);
  const isLast = ({ text, enabledInHierarchy }: RichText) => enabledInHierarchy && text.startsWith(`第${count}句`);
  if (!game.root.findComponents(RichText).some(isLast)) throw new Error('the chat does not show its last line');
}

/** Adds a line in each frame. */
export async function talk(lines: number): Promise<void> {
  for (let i = 0; i < lines; i++) {
    // Runs before the wait begins, so the awaited draw comes after the line has arrived.
    receive();
    await nextFrame();
  }
}
