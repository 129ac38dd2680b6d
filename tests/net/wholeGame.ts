/** The client as a page starts it, from the first picture on, and what a player would notice of its state. */
import { vi } from 'vitest';
import { privileges } from '../../sandbox/logic/item';
import { local } from '../../src/core/local';
import { accountServerData } from '../../src/data/accountServerData';
import { battleServerData } from '../../src/data/battleServerData';
import { cardServerData } from '../../src/data/cardServerData';
import { propServerData } from '../../src/data/propServerData';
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

// There is no page here that could show it.
vi.mock('../../src/engine/render/startLine', () => ({ startLine: { remove() {}, fail: console.error } }));

/** Minutes pass in these tests, and nobody watches. */
const FRAME_MS = 250;

/** A player ("demo", unless `open` says otherwise) before the welcome screen, on a device that remembers his login. */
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
  // The first picture fades by frames.
  await me.wait(10);
  await me.until(() => me.findAll('startGameBtn').length);
  return me;
}

export async function pressStart(me: Session): Promise<void> {
  if (!me.findAll('selectAgreementNode').length) await me.tap('agreementBtn');
  await me.tap('startGameBtn');
}

/** What the message box says, if it is up and nothing lies over it. */
export function message(me: Session): string | undefined {
  const isCovered = me.screens().includes('ReconnectForm');
  return me.screens().includes('BaseTips') && !isCovered ? me.texts('descLabel')[0] : undefined;
}

/** All that is amiss for somebody who should be standing in the town, with what the servers know of him. */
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
    props: same(propServerData.getPropDataList(), Object.fromEntries(player.props)),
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
