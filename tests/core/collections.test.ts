/*
 * Pins down the exact results of the small helpers for records, queues, lists and texts. Several
 * differ from what their names or well-known libraries suggest, so the expected values are the
 * rules that callers depend on. The helpers for texts and numbers share one table of inputs and
 * outputs at the end.
 */
import { describe, expect, it, test } from 'vitest';
import { ObjectUtil } from '../../src/core/objectUtil';
import { lodash } from '../../src/core/spare/lodash';
import { PriorityQueue, Queue } from '../../src/core/spare/queues';
import * as utils from '../../src/core/spare/utils';

describe('records', () => {
  class Card {
    star = 1;
    /**
     * A getter lives on the prototype, so the copy can answer it only if it keeps the class and
     * not just the fields.
     */
    get next() {
      return this.star + 1;
    }
  }

  it('copies deeply, with classes, shared parts and cycles', () => {
    const list = [1, { two: 2 }];
    const source = { list, again: list, card: new Card(), dots: new Map([[1, new Set([2])]]), at: new Date(5) };
    // `Object.assign` returns its target, so `cyclic` and `source` are the same object, which now
    // holds itself.
    const cyclic = Object.assign(source, { self: source });
    const copy = ObjectUtil.deepCopy(cyclic);
    expect(copy).toEqual(cyclic);
    expect({ sharesList: copy.again === copy.list, holdsItself: copy.self === copy, next: copy.card.next }).toEqual({
      sharesList: true,
      holdsItself: true,
      next: 2,
    });
    // Changes the copy at three depths, in a class instance, in a set inside a map and in the
    // shared list. The source must not notice any of it.
    copy.card.star = 9;
    copy.dots.get(1)!.add(3);
    copy.list.push(3);
    expect({ star: source.card.star, dots: source.dots.get(1)!.size, listLength: list.length }).toEqual({
      star: 1,
      dots: 1,
      listLength: 2,
    });
  });

  // The order of keys does not matter, but a key set to undefined counts as present. At the top
  // level null equals undefined, and a number never equals its text.
  it.each([
    [[1, 2], [2, 1], false],
    [{ a: 1, b: [2] }, { b: [2], a: 1 }, true],
    [{ a: 1 }, { a: 1, b: undefined }, false],
    [{ a: undefined }, { b: undefined }, false],
    [null, undefined, true],
    [null, {}, false],
    [1, '1', false],
  ])('compares %j with %j', (one, other, expected) => {
    expect(ObjectUtil.isEqual(one, other)).toBe(expected);
  });

  it('counts members and writes out the innermost ones', () => {
    const record = { a: { type: 1 }, b: { type: 2 }, c: null, run() {} };
    // The method is not counted but the null member is, which gives 3. With a second argument only
    // members of that `type` count, here `b` alone.
    expect([ObjectUtil.size(record), ObjectUtil.size(record, 2)]).toEqual([3, 1]);
    const out = {};
    ObjectUtil.dump({ a: 1, b: { c: 2 } }, out);
    expect(out).toEqual({ a: 1, c: 2 });
  });
});

it('a priority queue gives the most urgent first, and grows', () => {
  const queue = new PriorityQueue<number>();
  // As 7 and 33 have no common factor, this gives each number from 0 to 32 once, in mixed order.
  const priorities = Array.from({ length: 33 }, (_, i) => (i * 7) % 33);
  for (const priority of priorities) queue.enqueue(priority, priority);
  expect({ size: queue.size, capacity: queue.queue.length }).toEqual({ size: 33, capacity: 39 });
  expect(priorities.map(() => queue.dequeue())).toEqual([...priorities].sort((a, b) => b - a));
  expect(queue.dequeue()).toBeNull();
});

it('a queue gives first what came first', () => {
  const queue = new Queue<number>();
  for (const value of [1, 2, 3]) queue.enqueue(value);
  expect({ taken: queue.dequeue(), rest: String(queue), size: queue.size(), next: queue.peek() }).toEqual({
    taken: 1,
    rest: '2,3',
    size: 2,
    next: 2,
  });
});

it('changes lists in place and gives back what it took', () => {
  const list = [1, 2, 1, 3, 4];
  // `pullAll` takes away just one of the two 1s and returns the same list, from which `remove`
  // then takes 2 and 4. That is why a 1 is still there below.
  expect(lodash.remove(lodash.pullAll(list, [1]), (item) => item % 2 === 0)).toEqual([2, 4]);
  expect(list).toEqual([1, 3]);
  // Of equal maxima the first wins, and `countBy` also accepts an object, whose values 1 and 3
  // fall under 1 and 2 under 0.
  const found = {
    chunk: lodash.chunk([1, 2, 3, 4, 5], 2),
    maxBy: lodash.maxBy([{ a: 1 }, { a: 3, first: true }, { a: 3 }], ({ a }) => a),
    findIndex: lodash.findIndex([{ a: false }, { a: true }], ['a']),
    countBy: lodash.countBy({ a: 1, b: 3, c: 2 }, (value) => value % 2),
    toFinite: lodash.toFinite(-1 / 0),
  };
  expect(found).toEqual({
    chunk: [[1, 2], [3, 4], [5]],
    maxBy: { a: 3, first: true },
    findIndex: 1,
    countBy: { 0: 1, 1: 2 },
    toFinite: -Number.MAX_VALUE,
  });
});

// Amounts are cut, not rounded, and stay whole below 10,000 or when negative. The largest unit, U,
// is 1e36, so 1e40 gives 10000U. Names are cut after six visible characters, so a family emoji of
// many code points counts as one. Encoding writes UTF-8 bytes in lower-case hex and a space as a
// plus; decoding leaves a lone percent sign alone. An empty part between two # becomes 0.
test.each([
  [
    utils.formatMoney,
    [
      [9999, '9999'],
      [10000, '10K'],
      [123456789, '123M'],
      [-20000, '-20000'],
      [1e40, '10000U'],
    ],
  ],
  [
    utils.formatValue,
    [
      [500, '500a'],
      [12345, '12b'],
      [1e90, ''],
    ],
  ],
  [
    utils.formatTwoDigits,
    [
      [5, '05'],
      [123, '23'],
    ],
  ],
  [
    utils.formatName,
    [
      ['一二三四五六七', '一二三四五六...'],
      ['👨‍👩‍👧‍👦👍🏽🇨🇳e\u0301ab', '👨‍👩‍👧‍👦👍🏽🇨🇳e\u0301ab'],
      ['👨‍👩‍👧‍👦abcdef', '👨‍👩‍👧‍👦abcde...'],
    ],
  ],
  [
    utils.getStringLength,
    [
      ['中a', 2],
      ['中文', 2],
    ],
  ],
  [
    utils.urlEncode,
    [
      ['a b/é中😀-.@_', 'a+b%2f%c3%a9%e4%b8%ad%f0%9f%98%80-.@_'],
      [0, '0'],
      [null, ''],
    ],
  ],
  [utils.urlDecode, [['a+b%2F%c3%a9%e4%b8%ad%f0%9f%98%80%', 'a+b/é中😀%']]],
  [
    utils.isEmptyObject,
    [
      [{}, true],
      [[], false],
      [null, false],
      [new Map(), false],
    ],
  ],
  [utils.parseStringData, [['1##2', [1, 0, 2]]]],
  [
    utils.getMin,
    [
      [['3', 2], 2],
      [[], null],
    ],
  ],
  [
    function drawUpTo(max: number) {
      // Five numbers are wanted but only 0, 1 and 2 exist, so each comes once. They are sorted
      // because the draw is random.
      return utils.getRandomNFromM(max, 5).sort();
    },
    [[2, [0, 1, 2]]],
  ],
] as [(value: never) => unknown, [input: unknown, output: unknown][]][])(
  '%o turns each input into its output',
  (format, cases) => {
    for (const [input, output] of cases) expect(format(input as never), String(input)).toEqual(output);
  },
);
