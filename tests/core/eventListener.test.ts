/*
 * Pins down what an event bus does with listeners that come, go or throw while an event is
 * running, and which calls the compiler accepts. The runtime tests get a fresh `bus` and an empty
 * `log` before they start; their listeners write into `log`, whose order and length are then
 * compared. The last test turns to the shared EventListener, where the typing counts and not a
 * logged result.
 */
import { beforeEach, expect, expectTypeOf, test } from 'vitest';
import { listen } from '../../src/components/base';
import { EventBus, EventListener } from '../../src/core/EventListener';
import type { Events } from '../../src/core/events';
import { FORM_EVENT, type TEAM_DATA_EVENT } from '../../src/define/client';
import { Component, Node } from '../../src/engine';
import type { TeamData } from '../../src/protocols/records';

type Bus = EventBus<Record<'event' | 'other' | 'never', unknown[]>>;

let bus: Bus;
let log: string[];
const says = (text: string) => () => {
  log.push(text);
};

beforeEach(() => {
  bus = new EventBus();
  log = [];
});

test('calls listeners on their targets with the arguments, plain objects in the order of their ids', () => {
  const a = { uuid: undefined, name: 'a' };
  const b = { name: 'b' };
  const node = { uuid: 'n7', name: 'node' };
  function greet(this: { name: string }, ...args: unknown[]) {
    log.push(`${this.name} ${args}`);
  }
  // Subscribing `a` to 'other' makes it known to the bus before `b`, so it is called first on
  // 'event' although it joins that event last.
  bus.on('other', greet, a);
  for (const target of [node, b, a]) bus.on('event', greet, target);
  bus.emit('event', 1, 'x');
  expect(log).toEqual(['a 1,x', 'b 1,x', 'node 1,x']);
  expect(bus.emit('never')).toBe(false);
  bus.targetOff(a);
  bus.off('event', greet, b);
  bus.off('event', greet, node);
  // An event whose listeners have gone yields undefined, while one that never had a listener
  // yields false.
  expect(bus.emit('event')).toBeUndefined();
  expect(log).toHaveLength(3);
});

// A row holds a name, a function that subscribes, and one inner array per emission with the
// entries expected from it.
test.each<[string, (bus: Bus, target: object) => void, string[][]]>([
  [
    'a removed listener is still called by the running event',
    (bus, target) => {
      const later = says('later');
      bus.on('event', () => bus.off('event', later, target), target);
      bus.on('event', later, target);
    },
    [['later'], []],
  ],
  [
    'a target that signs off altogether is not',
    (bus, target) => {
      // The remover has a target of its own, so targetOff(target) leaves it subscribed. It must
      // run before 'later' for the log to stay empty.
      bus.on('event', () => bus.targetOff(target), { uuid: '0' });
      bus.on('event', says('later'), target);
    },
    [[], []],
  ],
  [
    'off and on again within the event keeps the new subscription, called from the next event on',
    (bus, target) => {
      const redraw = () => {
        log.push('redraw');
        bus.off('event', redraw, target);
        bus.on('event', redraw, target);
      };
      bus.on('event', redraw, target);
    },
    [['redraw'], ['redraw']],
  ],
  [
    'a new callback of a target being walked is called at once',
    (bus, target) => bus.once('event', () => bus.once('event', says('new'), target), target),
    [['new'], []],
  ],
  [
    'a once-listener that subscribes itself again waits for the next event',
    (bus, target) => {
      const again = () => {
        log.push('again');
        bus.once('event', again, target);
      };
      bus.once('event', again, target);
    },
    [['again'], ['again']],
  ],
])('%s', (_name, subscribe, expected) => {
  subscribe(bus, {});
  for (const calls of expected) {
    log = [];
    bus.emit('event');
    expect(log).toEqual(calls);
  }
});

test('a failing listener ends the event, reaches the publisher and holds no removal back', () => {
  const target = {};
  // The removal comes before the throw, so the second emit must get past this listener. The single
  // 'next' also shows that the first emit stopped at the error.
  const fails = () => {
    bus.off('event', fails, target);
    throw new Error('broken screen');
  };
  bus.on('event', fails, target);
  bus.on('event', says('next'), target);
  expect(() => bus.emit('event')).toThrow('broken screen');
  bus.emit('event');
  expect(log).toEqual(['next']);
});

// An expect-error mark becomes an error itself once the line below it compiles, so loosening the
// event types breaks the type check.
test('the compiler refuses events that nobody has declared, and arguments that they do not carry', () => {
  const { NEXT_BATTLE } = FORM_EVENT;
  const owner = new Node().addComponent(Component);
  // @ts-expect-error: an unknown event
  EventListener.emit('nextBatle', 10101);
  // @ts-expect-error: a text for a number
  EventListener.emit(NEXT_BATTLE, '10101');
  // @ts-expect-error: nothing for a number
  EventListener.emit(NEXT_BATTLE);
  // @ts-expect-error: nobody sends a second argument
  listen(owner, { [NEXT_BATTLE]: (_mapId: number, _type: number) => {} });
  // @ts-expect-error: an unknown event
  listen(owner, { nextBatle: () => {} });
  expectTypeOf<Events[typeof TEAM_DATA_EVENT.UPDATE_TEAM_DATA]>().toEqualTypeOf<[TeamData, number]>();
  owner.node.destroy();
});
