/*
 * Walks a player through the town with simulated keys and fingers and compares three views of his
 * place: the figure on screen, the town's ownState and the server's own record. Input goes through
 * the walker, which moves the figure at once and tells the server afterwards, so many tests check
 * that the two agree in the end. frames advances step by step with the server's answers, while
 * goTo jumps to a place when only the surroundings matter. The later tests look at what depends on
 * the place: other players, pets, scenery, buildings and their screens.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { THINGS } from '../../content/cast';
import { TOWN_HOUSES } from '../../content/tables/town';
import { placeOf } from '../../sandbox/room/town';
import { AudioMgr } from '../../src/core/AudioMgr';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { loader } from '../../src/core/loader';
import { accountServerData, SETUP_SWITCH } from '../../src/data/accountServerData';
import { GUIDE_STATUE, guideData } from '../../src/data/guide';
import { roleServerData } from '../../src/data/roleServerData';
import { PLAYER_ANI_TYPE } from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import { type AssetKind, Skeleton, Sprite } from '../../src/engine';
import { drawnNames, holdKey, play, press, tap } from '../../src/engine/headless';
import { roomClient } from '../../src/net/RoomClient';
import type { GameMainScene } from '../../src/scene/town/GameMainScene';
import type { Session } from '../play/openAs';
import { addVisitor, buildingOf, type HouseName, inTown } from './fixture';

const { IDLE, RUN } = PLAYER_ANI_TYPE;
const FRAME = 1 / 60;
const STREET = { x: 1000, y: 200 };

afterEach(() => vi.restoreAllMocks());

/**
 * The default is evaluated at each call, so it follows the current role. The result is null when
 * that player has no figure.
 */
const figureOf = (town: GameMainScene, uin = roleServerData.getCurrentUin()) => town.townSceneView!.getPlayerView(uin);

/** Plays `count` frames, each with the server's answer. @returns the x of the own figure in each frame */
async function frames(me: Session, town: GameMainScene, count: number): Promise<number[]> {
  const places: number[] = [];
  for (let i = 0; i < count; i++) {
    await play(FRAME);
    // The answers are taken in before the place is read, so a correction that pushes the figure
    // back would show up in the list.
    await me.line.drain();
    places.push(figureOf(town)!.node.x);
  }
  return places;
}

async function goTo(me: Session, town: GameMainScene, positionX: number): Promise<void> {
  // Object.assign changes ownState itself and hands the same object on, so the client and the
  // server both jump to the new place without walking there.
  town.walker.sendClientInput(Object.assign(town.ownState!, { positionX }));
  await me.wait(1.5);
}

test('a held key walks without a jump back and tells every second step, the last one too', async () => {
  const { me, town } = await inTown();
  const neighbour = addVisitor(me.player, 300);
  const release = holdKey('D');
  const places: number[] = [];
  for (let i = 0; i < 21; i++) {
    // The neighbour moves in each frame, so the server has news to send throughout the walk.
    neighbour.walkTo(300 + i);
    places.push(...(await frames(me, town, 1)));
  }
  release();
  await me.wait(0.2);
  // The figure shows the first step one frame late: the list begins at 800 and its 21st entry is
  // 1000.
  expect(places).toEqual(places.map((_, i) => 800 + 10 * i));
  // 21 steps of 10 lead from 800 to 1010. Telling every second one makes 10 messages for 20 steps,
  // and the odd last step needs an 11th, without which the server would stay at 1000.
  expect({
    figureX: figureOf(town)!.node.x,
    serverX: placeOf(me.player).positionX,
    lastSn: town.walker.lastSn,
  }).toEqual({ figureX: 1010, serverX: 1010, lastSn: 11 });
  expect(figureOf(town)!.getPlayerViewDirection()).toBe(-1);
});

test('late answers take back no step, and the server has the last word on who stands', async () => {
  const { me, town } = await inTown();
  const release = holdKey('D');
  for (let i = 1; i <= 5; i++) {
    await play(2 * FRAME);
    // The number is noted after two frames and confirmed after a third, so the answer is older
    // than the latest step.
    const { lastSn } = town.walker;
    await play(FRAME);
    town.line.notifyRoomStateFrame(lastSn, []);
    // Three frames of 10 per round, so 830 after the first and 950 after the fifth. An answer
    // without a state for him must not take any of it back.
    expect(town.ownState!.positionX).toBe(800 + 30 * i);
  }
  release();
  await me.wait(0.2);
  // Far from where he stands, but sent with his latest number while he is at rest, so it is
  // adopted as it is.
  const entityStateData = { positionX: 500, positionY: 100, direction: 0 };
  town.line.notifyRoomStateFrame(town.walker.lastSn, [{ uin: me.player.uin, entityStateData }]);
  expect(town.ownState).toEqual(entityStateData);
});

test('a drag over the town steers, one over a screen does not', async () => {
  const { me, town } = await inTown();
  const { steering } = town.walker;
  const finger = press(STREET);
  const steer = (x: number, y: number) => finger.moveTo({ x: STREET.x + x, y: STREET.y + y }) && steering.directionVer;
  // Moving 3 units from the start does not steer yet, but the same 3 units do once the finger has
  // dragged further. A steep drag of 20 by 90 loses its small sideways part, and a diagonal one
  // keeps both, shortened to a length of about 100: 71 each way.
  expect([steer(3, 0), steer(20, 90), steer(3, 0), steer(-80, -80)]).toEqual([
    { x: 0, y: 0 },
    { x: 0, y: 97 },
    { x: 94, y: 0 },
    { x: -71, y: -71 },
  ]);
  await frames(me, town, 4);
  finger.release();
  await me.finish(baseTips.openView('在吗'));
  press(STREET).moveBy(100, 0);
  await me.wait(0.3);
  // The four diagonal frames brought him from 800 to 768. The later drag begins over the open
  // window and adds nothing.
  expect(placeOf(me.player)).toMatchObject({ positionX: 768, positionY: 144 });
});

test.each([
  ['finger', () => press(STREET).moveBy(100, 0)],
  ['key', () => holdKey('D')],
])('whoever steers by a %s stops when a window comes up, and goes on when it has closed', async (_, steer) => {
  const { me, town } = await inTown();
  const place = () => figureOf(town)!.node.x;
  // The finger or key is never let go in this test, so after the window closes he has to go on
  // without a new press.
  steer();
  await frames(me, town, 4);
  await me.finish(baseTips.openView('在吗'));
  const stopped = place();
  await me.wait(0.5);
  expect([place(), placeOf(me.player).positionX]).toEqual([stopped, stopped]);
  baseTips.closeView();
  await me.wait(0.2);
  expect(place()).toBeGreaterThan(stopped);
});

test('one finger steers, whatever others do; when it lifts, one that has dragged too takes over', async () => {
  const { town } = await inTown();
  const { steering } = town.walker;
  const way = () => [Math.sign(steering.directionVer.x), steering.actionType];
  const [LEFT, RIGHT, STANDS] = [
    [-1, RUN],
    [1, RUN],
    [0, IDLE],
  ];
  // The palm rests without dragging, so it must not steer, nor take over when the first finger
  // lifts. The tap and the cancelled drag of 5 must not disturb the first finger either.
  const palm = press(STREET);
  const first = press(STREET).moveBy(100, 0);
  tap(STREET);
  press(STREET).moveBy(5, 0).cancel();
  const second = press(STREET).moveBy(-100, 0);
  expect(way()).toEqual(RIGHT);
  // Both the palm and the second finger are still down. The second takes over, because it has
  // dragged and the palm has not.
  first.release();
  expect(way()).toEqual(LEFT);
  second.cancel();
  expect(way()).toEqual(STANDS);
  // Resting for so long does not rule the palm out: as soon as it drags, it steers.
  palm.moveBy(100, 0);
  expect(way()).toEqual(RIGHT);
  palm.release();
  expect(way()).toEqual(STANDS);
});

test('a finger and a held key do not stop each other', async () => {
  const { town } = await inTown();
  const { steering } = town.walker;
  const way = () => [Math.sign(steering.directionVer.x), steering.actionType];
  const releaseKey = holdKey('A');
  // Letting go of a finger normally ends the walk. Here the key is still held, so neither the tap
  // nor the finished drag may set the direction to zero.
  tap(STREET);
  expect(way()).toEqual([-1, RUN]);
  press(STREET).moveBy(100, 0).release();
  expect(way()).toEqual([-1, RUN]);
  const finger = press(STREET).moveBy(100, 0);
  // The finger pulls to the right while the key was pulling left. Once the key is up, the finger's
  // direction is the one that counts.
  releaseKey();
  expect(way()).toEqual([1, RUN]);
  finger.release();
  expect(way()).toEqual([0, IDLE]);
});

test('a new player is led to the chief, whatever he presses, and hears him', async () => {
  // Spied on before the town is entered, because the guide may open the chief's screen at any time
  // from then on.
  const opened = vi.spyOn(formMgr, 'openFormPath');
  const { me, town } = await inTown('fresh');
  const release = holdKey('D');
  await me.wait(1.5);
  release();
  await me.wait();
  expect(guideData.currentGuideStatus).toBe(GUIDE_STATUE.FORCE_GUIDE);
  // He ends exactly at the chief's place although the key was held for the first 1.5 seconds, so
  // the key neither stopped nor shifted the walk.
  expect(placeOf(me.player).positionX).toBe(town.townSceneView!.getBuildPositionX(TOWN_HOUSES.chief.assetName));
  expect(opened.mock.calls.filter(([path]) => path === FormPath.NPC_FORM)).toHaveLength(1);
  expect(AudioMgr.instance().musicSource!.clip).toBeFalsy();
});

test('who is led to the new market stands before it, and opens it himself', async () => {
  const { me, town } = await inTown();
  const { assetName, x } = TOWN_HOUSES.market;
  EventListener.emit(FORM_EVENT.MOVE_TO_NPC, assetName);
  // moveTime runs down during a guided walk, and zero or less means that it is over. The second
  // that follows would show a screen that opens by itself.
  await me.until(() => town.walker.moveTime <= 0);
  await me.wait(1);
  expect({ isThere: Math.abs(town.ownState!.positionX - x) < 10, screens: me.screens() }).toEqual({
    isThere: true,
    screens: ['TownForm'],
  });
});

test('outside the guide a key ends the walk to somebody', async () => {
  const { me, town } = await inTown();
  EventListener.emit(FORM_EVENT.MOVE_TO_NPC, TOWN_HOUSES.witch.assetName);
  await frames(me, town, 10);
  const release = holdKey('S');
  await frames(me, town, 2);
  release();
  await me.wait(1);
  // Eleven steps of 10 from 800. Had the walk gone on after the key was let go, the second of
  // waiting would have carried him further.
  expect(town.ownState!.positionX).toBe(910);
});

test('others are seen within 1200, glide over short ways and jump over long ones', async () => {
  const { me, town } = await inTown('demo', (player) => addVisitor(player, 1000, {}, '早到的那一位'));
  // Seen from 800, these stand 1199 and 1200 away. The limit itself is already out of sight, so
  // only the first gets a figure.
  const [near, far] = [addVisitor(me.player, 1999), addVisitor(me.player, 2000)];
  await me.wait(0.5);
  // The name has six characters, and the plate shows the first five.
  expect(me.texts(town.node)).toContain('早到的那一');
  await goTo(me, town, 800);
  expect({ nearX: figureOf(town, near.uin)?.node.x, farFigure: figureOf(town, far.uin) }).toEqual({
    nearX: 1999,
    farFigure: null,
  });

  const figure = figureOf(town, near.uin)!;
  near.walkTo(1899);
  // Stops at the first frame in which the figure moves, since the length of a single step is what
  // is checked. The limit of 30 keeps a figure that stands still from looping forever.
  for (let i = 0; i < 30 && figure.node.x === 1999; i++) await frames(me, town, 1);
  // The way is 100 long, and one frame covers about 15 of it: from 1999 to 1984.
  expect(figure.node.x).toBeCloseTo(1984);
  expect(figure.node.findComponents(Skeleton).flatMap(({ playing }) => playing ?? [])).toEqual(['RUN1']);
  // Nearly 300 away from where the figure is now, which is too far to glide, so it must be there
  // at once.
  figure.updateOtherPlayState(1700, 160, 1);
  expect(figure.node.x).toBe(1700);
});

test('others and their pets go out of sight with the switch of the settings, and come back with it', async () => {
  const { me, town } = await inTown();
  const { uin } = addVisitor(me.player, 1000, { petId: 5 });
  await me.wait(0.5);
  // The views must exist in both states. Hiding only switches their nodes off, so showing them
  // again does not need to build anything.
  const seen = () => [town.townSceneView!.getPlayerPetView(uin), figureOf(town, uin)].map((view) => view!.node.active);
  for (const isHidden of [1, 0]) {
    accountServerData.setSetupDataValue(SETUP_SWITCH.HIDE_OTHER_PLAYERS, isHidden);
    await frames(me, town, 1);
    expect(seen()).toEqual([!isHidden, !isHidden]);
  }
});

test('a new look shows at once, the pet trots behind, and whoever is further up is drawn first', async () => {
  const { me, town } = await inTown();
  const view = town.townSceneView!;
  const [front, back] = [addVisitor(me.player, 600, { petId: 5 }), addVisitor(me.player, 620)];
  front.walkTo(700, 100);
  back.walkTo(720, 200);
  await me.wait(2);
  // The pet stops about 120 behind its owner, at 580. A precision of -1.1 allows a difference of
  // 10 to the power of 1.1, halved, which is about 6.3.
  expect(view.getPlayerPetView(front.uin)!.node.x).toBeCloseTo(700 - 120, -1.1);
  const drawn = figureOf(town, back.uin)!.node.parent!.children.map(({ name }) => name);
  // Children are drawn in their order, so the one at height 200 comes before the one at 100, who
  // then covers him. The own figure is not in this list.
  expect(drawn).toEqual([`PetView_${front.uin}`, `PlayerView_${back.uin}`, `PlayerView_${front.uin}`]);

  const worn = () =>
    figureOf(town, back.uin)!
      .playerEquipNode.findComponents(Skeleton)
      .flatMap(({ name }) => name || []);
  expect(worn()).toEqual([THINGS.boyApron.modelID]);
  // The record changes the clothes and also carries a position of 0. Only the clothes may be taken
  // from it: the figure stays at 720.
  const roomRoleData = {
    ...roleServerData.getRoomRoleDataByUin(back.uin)!,
    positionX: 0,
    equipIds: [1, Number(THINGS.winterCoat.modelID)],
  };
  me.player.push('room/notify/NotifyRoomRoleData', { roomRoleData });
  await me.wait();
  expect({ worn: worn(), x: figureOf(town, back.uin)!.node.x }).toEqual({ worn: [THINGS.winterCoat.modelID], x: 720 });
});

test('a cut line empties the town, and fills it again when it is back', async () => {
  const { me, town } = await inTown();
  const { uin } = addVisitor(me.player, 900);
  await me.until(() => figureOf(town, uin));
  me.line.cut();
  await me.wait(1);
  // The figures go with the connection, because nothing reports their movements any more.
  expect({ isConnected: roomClient.connected, figure: figureOf(town, uin) }).toEqual({
    isConnected: false,
    figure: null,
  });
  await me.until(() => figureOf(town, uin));
  const release = holdKey('A');
  await frames(me, town, 4);
  release();
  // Four steps of 10 to the left of 800, read from the server: after the new connection it accepts
  // his steps again.
  expect(placeOf(me.player).positionX).toBe(760);
});

test('only what is near the player is loaded, and townspeople look at him', async () => {
  const { me, town } = await inTown();
  const { scenery } = town.townSceneView!;
  // Looks at one row of slices only. The names are sorted as text, which is why 1_10 comes before
  // 1_7 further down.
  const columns = () => [...scenery!.distSliceImageNodes.keys()].filter((name) => name.startsWith('1_')).sort();
  // The sign of the horizontal scale shows which way the picture is turned.
  const facing = (name: HouseName) => Math.sign(buildingOf(town, name).node.children[0]!.scaleX);
  expect(columns()).toEqual(['1_1', '1_2', '1_3', '1_4']);
  expect({
    chiefFaces: facing('chief'),
    fireGirlFaces: facing('fireGirl'),
    witch: buildingOf(town, 'witch'),
  }).toEqual({ chiefFaces: -1, fireGirlFaces: 1, witch: undefined });

  await goTo(me, town, 4350);
  await goTo(me, town, 4340);
  expect(columns()).toEqual(['1_10', '1_7', '1_8', '1_9']);
  expect({ witchFaces: facing('witch'), chief: buildingOf(town, 'chief') }).toEqual({
    witchFaces: -1,
    chief: undefined,
  });
  // A slice whose picture belongs to another place would show up here, since the frame's name has
  // to match the key under which it is kept.
  for (const [name, slice] of scenery!.distSliceImageNodes) expect(slice.frame?.name).toBe(name);
  expect(town.townSceneView!.cameraX).toBeCloseTo(3680, 0);
  // An active sprite without a frame would be a hole in the picture.
  expect(town.node.findComponents(Sprite).filter(({ node, frame }) => node.active && !frame)).toEqual([]);
});

test('the blurred picture of the town is drawn only where slices leave a part of the view open', async () => {
  const { me, town } = await inTown();
  // Bound before the spy is placed, so the replacement can still reach the real loader without
  // calling itself.
  const load = loader.loadRes.bind(loader);
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  vi.spyOn(loader, 'loadRes').mockImplementation((async (path: string, kind: AssetKind) => {
    // Holds back a single slice, and everything else loads as usual. That slice belongs to the
    // view at 4350, which therefore has a gap until arrive is called.
    if (path.includes('/slices/2_8/')) await arrival;
    return load(path, kind);
  }) as typeof loader.loadRes);
  const isBlurred = async (x: number) => {
    await goTo(me, town, x);
    return drawnNames().includes('MAP_IMAGE_BG_NODE');
  };
  // The properties are evaluated in order, so the view at 800 is checked before the player goes on
  // to the gap.
  expect({ atStart: await isBlurred(800), withLateSlice: await isBlurred(4350) }).toEqual({
    atStart: false,
    withLateSlice: true,
  });
  arrive();
  expect(await isBlurred(4350)).toBe(false);
  // No slice covers the rest of a town that doesn't end with a whole one.
  vi.spyOn(town.townSceneView!.sceneMapAsset!, 'width', 'get').mockReturnValue(4400);
  expect({ atEnd: await isBlurred(4350), before: await isBlurred(3000) }).toEqual({ atEnd: true, before: false });
});

test.each<[HouseName, unknown[]]>([
  ['golem', [FormPath.DEMONIC_FORM]],
  ['fireGirl', [FormPath.NPC_FORM]],
  ['snowCastle', [FormPath.VOLCANO_FORM, 25, 300]],
  ['compose', [FormPath.COMPOSE_FORM, 0]],
  ['guild', [FormPath.GUILD_FORM]],
])('a tap on the %s in the street opens its screen', async (name, opening) => {
  const { me, town } = await inTown();
  // Progress far beyond the stages that unlock doors, so that no building in the table is closed.
  vi.spyOn(roleServerData, 'getChapterProgress').mockReturnValue({ chapterId: 99, chapterIndex: 1 });
  // Standing 200 to the left brings the building near enough to be loaded, without the player
  // standing on it.
  await goTo(me, town, town.townSceneView!.getBuildPositionX(TOWN_HOUSES[name].assetName) - 200);
  // Placed after the walk, so screens opened on entering the town are not recorded, and the
  // comparison below allows exactly one call.
  const opened = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null).mockClear();
  tap(buildingOf(town, name).node);
  await me.wait(1);
  expect(opened.mock.calls).toEqual([opening]);
});

test('a locked door names the stage that opens it and stays open; a drag over it opens nothing', async () => {
  const { me, town } = await inTown();
  await goTo(me, town, 1400);
  vi.spyOn(roleServerData, 'getChapterProgress').mockReturnValue({ chapterId: 1, chapterIndex: 0 });
  const door = buildingOf(town, 'compose').node;
  press(door).moveBy(40, 0).release();
  // The finger ends where it began, but the drag on the way still keeps this from being a tap.
  press(door).moveBy(40, 0).moveBy(-40, 0).release();
  expect(door.findComponent(Skeleton)!.playing).toBe('IDLE1');
  tap(door);
  await me.wait(1);
  expect(me.texts()).toContainEqual(expect.stringMatching(/^通关:\S+ \S+开放$/));
  // The door has left its idle animation and is still in the other one a second after the tap,
  // although the screen behind it is locked.
  expect(door.findComponent(Skeleton)!.playing).toBe('ATTACK1');
});
