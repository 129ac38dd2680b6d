/** Starts the whole client as a page does, and tells what a player would find wrong with its state. */
import { vi } from 'vitest';
import { privileges } from '../../sandbox/logic/item';
import { local } from '../../src/core/local';
import { accountServerData } from '../../src/data/accountServerData';
import { battleServerData } from '../../src/data/battleServerData';
import { cardServerData } from '../../src/data/cardServerData';
import { heldProps } from '../../src/data/propServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { ROLE_BASE_ID } from '../../src/define';
import { assets, game } from '../../src/engine';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { GameMainScene } from '../../src/scene/town/GameMainScene';
import { TOWN_PHASE } from '../../src/scene/town/phase';
import { Main } from '../../src/startup/Main';
import { MainScene } from '../../src/startup/MainScene';
import { openLoggedOut, type Session } from '../play/openAs';

// Tests have no page that could show the message about loading.
vi.mock('../../src/engine/render/startLine', () => ({ startLine: { remove() {}, fail: console.error } }));

/** Long frames, because minutes of game time pass in these tests. */
const FRAME_MS = 250;

/** Shows the welcome screen to a player whose login is remembered: "demo", unless `open` brings another one. */
export async function startPage(open: () => Promise<Session> = openLoggedOut): Promise<Session> {
  const me = await open();
  (device().clock as TestClock).frameMs = FRAME_MS;
  vi.spyOn(console, 'log').mockImplementation(() => {});
  assets.addPrefabs({ 'MainScene.prefab.ts': () => import('../../src/startup/MainScene.prefab') });
  game.addScene('main', (canvas) => canvas.addComponent(Main));
  game.runScene('main');
  await me.until(() => game.root.findComponent(MainScene));
  const { accounts } = me.player.world;
  local.setGlobalData('token', accounts.login(accounts.find(me.player.account.accountName)!));
  // Wait until the first picture has faded.
  await me.wait(10);
  await me.until(() => me.findAll('startGameBtn').length);
  return me;
}

export async function pressStart(me: Session): Promise<void> {
  if (!me.findAll('selectAgreementNode').length) await me.tap('agreementBtn');
  await me.tap('startGameBtn');
}

/** The text of the message box, if it is visible and not covered. */
export function message(me: Session): string | undefined {
  const isCovered = me.screens().includes('ReconnectForm');
  return me.screens().includes('BaseTips') && !isCovered ? me.texts('descLabel')[0] : undefined;
}

/** Lists what is wrong for a player who should be in the town, with the same data as on the servers. */
export function amiss(me: Session): string[] {
  const { player } = me;
  const town = game.root.findComponent(GameMainScene)!;
  const same = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
  const facts = {
    town: town.intervalFrame === TOWN_PHASE.RUNNING && me.findAll('CURRENT_PLAYER_NODE')[0]?.children.length,
    'free view': !me.screens().some((name) => /Reconnect|BaseTips|Loading|Welcome/.test(name)),
    logic: player.connections.logic,
    room: player.connections.room,
    chat: player.connections.comm,
    coins: roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN) === player.value(ROLE_BASE_ID.COIN),
    cards: same([...cardServerData.getCardDataList().keys()].sort(), [...player.cards.keys()].sort()),
    props: same(
      Object.fromEntries(heldProps().map(({ propsId, propsCount }) => [propsId, propsCount])),
      Object.fromEntries(player.props),
    ),
    'map results': same(Object.keys(battleServerData.distMapDatas), Object.keys(Object.fromEntries(player.maps))),
    privileges: same(
      roleServerData.arrRolePrivilegeDataList.map(({ value }) => value).sort(),
      Object.values(privileges(player))
        .map(({ value }) => value)
        .sort(),
    ),
    friends: roleServerData.getFriendDataByUin(10002),
    deck: cardServerData.getMatchSelectCardDataList().length,
    settings: accountServerData.hasSetupData,
  };
  return Object.entries(facts).flatMap(([name, holds]) => (holds ? [] : name));
}
