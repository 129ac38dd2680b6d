/** What can go wrong with the line, at any one frame. */
import type { ApiRoute, MsgRoute } from '../../src/protocols';
import type { Line } from './Line';
import type { Session } from './Session';

export type Moment = [way: 'up' | 'down', route: ApiRoute | MsgRoute];
type Fault = (line: Line, frame: Uint8Array) => Uint8Array | null;

const FAULTS: Record<string, Fault> = {
  cut(line) {
    line.cut();
    return null;
  },
  'outage of 15 s'(line) {
    line.cut(15);
    return null;
  },
  'delay of 4.5 s'(line, frame) {
    line.stall(4.5);
    return frame;
  },
  'stall of 30 s'(line, frame) {
    line.stall(30);
    return frame;
  },
  corruption: (_line, frame) => frame.map(() => 0xff),
};
/** Seconds after which the longest fault is over, and the attempts to connect again as well. */
export const CALM_AFTER = 65;

export const casesOf = (moments: Moment[]) =>
  moments.flatMap(([way, route]) => Object.keys(FAULTS).map((fault) => ({ fault, way, route })));
type Case = ReturnType<typeof casesOf>[number];

/** Plans the fault, does what leads to it, and waits until the client has recovered. */
export async function suffer(me: Session, { fault, way, route }: Case, act: () => unknown): Promise<void> {
  let hasStruck = false;
  me.line.tamper(way, route, (frame) => {
    hasStruck = true;
    return FAULTS[fault]!(me.line, frame);
  });
  await act();
  await me.until(() => hasStruck);
  // Waits in parts: between them the client's code is loaded, which takes real time and none of the test's.
  for (let part = 0; part < 5; part++) await me.wait(CALM_AFTER / 5);
}
