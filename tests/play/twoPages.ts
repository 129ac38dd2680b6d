import { vi } from 'vitest';
import '../../sandbox/areas';
import { World } from '../../sandbox/World';
import { TestClock } from '../../src/engine/headless/clock';
import { Line } from './Line';
import { collectComplaints, type Seat } from './openAs';

type PageFile<Page> = { openPage(...seat: Seat): Promise<Page> };

/**
 * Opens "demo" and "demo2" at one stand-in server. `load` imports the test's page file, anew for each of them: that
 * loads a whole client of his own.
 */
export async function twoPages<Page>(load: () => Promise<PageFile<Page>>): Promise<[Page, Page]> {
  const complaints = collectComplaints();
  const world = new World({ clock: new TestClock(Date.now()) });
  await world.content.refresh();
  const seat = async (name: string) => {
    const { player } = world.accounts.find(name)!;
    player.unpack();
    vi.resetModules();
    return (await load()).openPage(name, player, new Line(world), complaints);
  };
  return [await seat('demo'), await seat('demo2')];
}
