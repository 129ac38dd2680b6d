import { TRINKETS } from '../../content/cast';
/** A player's client writes his level, his clothes and his place itself, so others may receive anything. */
import type { Player } from '../../sandbox/Player';

const HUGE = 1e15;
const LOOK = {
  level: -HUGE,
  vip: 99,
  sirdarId: 77,
  petId: HUGE,
  equipIds: [0, -5, 1.5, HUGE, Number(TRINKETS.patron.modelID)],
  positionX: Number.NaN,
  positionY: HUGE,
  direction: -9,
};

function forge(value: unknown, own: number): unknown {
  if (Array.isArray(value)) return value.map((one) => forge(one, own));
  if (value?.constructor !== Object) return value;
  const record = Object.fromEntries(Object.entries(value).map(([key, field]) => [key, forge(field, own)]));
  if (!Array.isArray(record.equipIds) || record.uin === own) return record;
  const forged = Object.entries(LOOK).filter(([key]) => key in record);
  return { ...record, ...Object.fromEntries(forged) };
}

/** Pass this to `openAs`: whatever the servers send about the look of other players is impossible. */
export function forgeLooks({ world: { frames }, uin }: Player): void {
  const [reply, push] = [frames.reply.bind(frames), frames.push.bind(frames)];
  frames.reply = (service, serial, result) => reply(service, serial, forge(result, uin) as typeof result);
  frames.push = (route, message) => push(route, forge(message, uin));
}
