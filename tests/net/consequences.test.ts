import { expect, test } from 'vitest';
import { consequences } from '../../src/net/consequences';
import { onlyAsks, routesOfServer } from '../../src/protocols/calls';

test('each call that changes something has a row, and no call that only asks', () => {
  const inAreas = routesOfServer('logic').filter((route) => route.split('/').length > 2);
  const rows = Object.keys(consequences).filter((route) => route.startsWith('logic/'));
  expect(rows.sort()).toEqual(inAreas.filter((route) => !onlyAsks(route)).sort());
});
