/*
 * Checks how a battle container turns models into drawn nodes: in which order and place they
 * appear, what is drawn along with them, and when they go. Most tests build a container and models
 * with the helpers of ./field, add the models, call update where a change must show, and read the
 * node tree back. The last two tests run real battles through WatchedBattle instead, comparing a
 * watched battle with an unwatched one and looking for views that outlive their field. A new
 * session is opened before each test, and watch() is what uses it afterwards.
 */
import { beforeEach, expect, it } from 'vitest';
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../../content/cast';
import { guideData } from '../../../src/data/guide';
import { BATTLE_STATE, CARD_RAND_ATTR, MAP_TYPE, MODEL_CAMP, MODEL_TYPE } from '../../../src/define';
import { game, type Node, Sprite } from '../../../src/engine';
import { play } from '../../../src/engine/headless';
import { allFoods, WatchedBattle } from '../../../src/gallery/WatchedBattle';
import { digestOf } from '../../../src/scene/battle/control/digest';
import type { ShownModel } from '../../../src/scene/battle/model/EntityModel';
import { BattleEntityView, BattleStarView } from '../../../src/scene/battle/view';
import type { BattleMapData } from '../../../src/scene/battle/world/Ground';
import type { Session } from '../../play/openAs';
import { BULLET, battleNode, FOOD, MOUSE, modelOf, newContainer, openWithModels } from './field';

const [FIRE, MAGMA, AVATAR] = [THINGS.fire.modelID, THINGS.magma.modelID, THINGS.boyApron.modelID];
let session: Session;

beforeEach(async () => {
  session = await openWithModels(FIRE, MAGMA, AVATAR, FOOD_IDS.saucer, MOUSE_IDS.king);
});

/**
 * Gives the models in the order in which the tree is walked. The tests read this as the order of
 * drawing, the first one lying at the back.
 */
const shownIn = (node: Node) => node.findComponents(BattleEntityView).map(({ entityModel }) => entityModel);
/**
 * A star view counts only while its star node exists and all nodes above it are active, so hidden
 * badges are left out.
 */
const badgesIn = (node: Node) =>
  node.findComponents(BattleStarView).filter(({ starNode }) => starNode?.activeInHierarchy);

it('draws the ground, the rows from the back with their plates first, then the others as they came, then bullets', () => {
  const container = newContainer();
  // The index of a model is its expected place. Row 4 is at the back and comes before row 0; the
  // food in row 9 lies outside the rows and is drawn with the mouse.
  const backToFront: ShownModel[] = [
    modelOf(MAGMA),
    modelOf(FOOD, { row: 4 }),
    modelOf(FOOD_IDS.saucer, { row: 0 }),
    modelOf(FOOD, { row: 0 }),
    modelOf(FOOD, { row: 0, mapHashValue: 2 }),
    modelOf(MOUSE, { row: 0 }),
    modelOf(FOOD, { row: 9 }),
    modelOf(BULLET),
  ];
  // Added out of order, so that arrival alone cannot give the result. Only the mouse, 5, and the
  // food of row 9, 6, are drawn as they came; food 4 comes before food 3 here and is still drawn
  // after it.
  for (const i of [7, 5, 4, 3, 6, 2, 1, 0]) container.addEntityView(backToFront[i]!);
  // This food is not in backToFront, so a view of it would appear below as -1. The container has
  // to take the call and show nothing.
  container.addEntityView(modelOf(FOOD, { mapHashValue: 3 }));
  expect(shownIn(container.node).map((model) => backToFront.indexOf(model!))).toEqual([0, 1, 2, 3, 4, 5, 6, 7]);
  expect(container.arrBattleStarViewList).toHaveLength(4);
});

it('draws lower mice over upper ones, also after a change of rows, and fire over all', () => {
  const container = newContainer();
  const at = (y: number) => ({ position: { x: 0, y, z: 0 } });
  // The fire is index 0 and has the greatest y, so by height alone it would be drawn first. The
  // mice are 1 to 4, and two of them share y 140.
  const models: ShownModel[] = [
    modelOf(THINGS.fire.modelID, at(210)),
    ...[0, 140, 70, 140].map((y) => modelOf(MOUSE, at(y))),
  ];
  const orderAfter = (frames: number) => {
    for (let i = 0; i < frames; i++) container.update();
    return shownIn(container.node).map((model) => models.indexOf(model!));
  };
  for (const model of models) container.addEntityView(model);
  // Greater y is drawn earlier: 2 and 4 at 140, in order of arrival, then 3 at 70 and 1 at 0, with
  // the fire last.
  expect(orderAfter(1)).toEqual([2, 4, 3, 1, 0]);
  models[1]!.position.y = 210;
  // Mouse 1 now has the greatest y among the mice and moves to the back. Eleven updates are
  // allowed for that, so the new order need not show in the very next frame.
  expect(orderAfter(11)).toEqual([1, 2, 4, 3, 0]);
});

it('draws mice that a wave sends into a row together apart, the hindmost first, and all others on their spots', () => {
  const container = newContainer();
  const mouseAt = (x: number, row = 0, isDrop = true) =>
    modelOf(MOUSE, { row, isDrop, position: { x, y: 70 * row, z: 0 } });
  // Adds the models and tells where each is drawn: the model's x plus the offset that the view
  // gives its body. Views of other models are left out, and the result keeps the order of drawing.
  const seen = (models: ShownModel[]) => {
    for (const model of models) container.addEntityView(model);
    container.update();
    const views = container.node.findComponents(BattleEntityView);
    return views.flatMap(({ entityModel, spineNode }) =>
      models.includes(entityModel!) ? { x: entityModel!.position.x + spineNode!.drawX, y: spineNode!.drawY } : [],
    );
  };
  // Seven mice within 7 units of each other, which would be drawn as one without offsets.
  const crowd = [500, 504, 500, 497, 500, 500, 500].map((x) => mouseAt(x));
  const places = seen(crowd);
  // The distance of each pair, taken once: 21 for seven mice.
  const gaps = places.flatMap((one, i) => places.slice(i + 1).map(({ x, y }) => Math.hypot(x - one.x, y - one.y)));
  expect(Math.min(...gaps)).toBeGreaterThan(10);
  // The places come in drawing order, so falling y means that the mouse farthest back is drawn
  // first. The sort works on a new array and leaves places as it is.
  expect(places.map(({ y }) => y)).toEqual(places.map(({ y }) => y).sort((a, b) => b - a));

  for (const model of crowd) model.position.x = 300;
  // The cases without an offset: a mouse alone at its spot, one in another row, and two on the
  // same spot whose isDrop is false. The crowd was moved to 300 first, so it no longer presses on
  // x 500.
  const alone = [mouseAt(500), mouseAt(500, 1), mouseAt(500, 2, false), mouseAt(500, 2, false)];
  expect(seen(alone)).toEqual(alone.map(() => ({ x: 500, y: 0 })));

  // Their views are used again for the next mice.
  for (const model of crowd) container.removeEntityView(model);
  // Each mouse gets a row to itself, so any offset seen now could only be left over from the
  // crowd.
  const next = crowd.map((_, row) => mouseAt(400, row));
  expect(seen(next)).toEqual(next.map(() => ({ x: 400, y: 0 })));
});

it.each([1, 2, 3, 5])(
  'draws a bullet at an even pace at speed %i, still in a stall, and at once after a leap',
  (speed) => {
    const container = newContainer();
    const clock = { battleGameFrames: 3, battleState: BATTLE_STATE.PLAYING };
    const bullet = modelOf(BULLET, { position: { x: 0, y: 0, z: 0 } });
    container.clock = clock;
    container.addEntityView(bullet);
    const { node } = container.arrBulletsEntityViewList[0]!;
    const drawnAfter = (ticks: number) => {
      // The model leaps 12 in every fourth frame, which is 3 a frame on average. The clock starts
      // at 3, so the very first tick brings a leap.
      for (let i = 0; i < ticks; i++) if (++clock.battleGameFrames % 4 === 0) bullet.position.x += 12;
      container.update();
      // The node itself stays exactly on the model, and only drawX evens out the motion. At speed
      // 1 the first tick puts the node at 12 while the bullet is drawn at 3, so drawX is -9.
      expect(node.x).toBe(bullet.position.x);
      return Math.round(node.x + node.drawX);
    };
    drawnAfter(0);
    // The third step has no ticks, so its factor 2 is repeated: with the clock standing still the
    // bullet must not creep on. At speed 2 the places are 6, 12, 12, 18, 24 and 30.
    expect([speed, speed, 0, speed, speed, speed].map(drawnAfter)).toEqual(
      [1, 2, 2, 3, 4, 5].map((i) => 3 * speed * i),
    );
    // Too far for a usual step. Gliding there would draw the bullet where it never was, so it has
    // to appear at 900 without a tick.
    bullet.position.x = 900;
    expect(drawnAfter(0)).toBe(900);
  },
);

// Foods wear stars 9 and 10 but none for 0 or 19. A mouse wears one only when both the map is of
// type PVP and its camp is the enemy's; the last two rows each take one of these away.
it.each([
  [FOOD, MAP_TYPE.BASE, MODEL_CAMP.DEFAULT, 9, ['star_9', -1]],
  [FOOD, MAP_TYPE.BASE, MODEL_CAMP.DEFAULT, 10, ['star_10', -1]],
  [FOOD, MAP_TYPE.BASE, MODEL_CAMP.DEFAULT, 0, []],
  [FOOD, MAP_TYPE.BASE, MODEL_CAMP.DEFAULT, 19, []],
  [MOUSE, MAP_TYPE.PVP, MODEL_CAMP.MATCH_ENEMY_CAMP, 3, ['star_3', -1]],
  [MOUSE, MAP_TYPE.PVP, MODEL_CAMP.DEFAULT, 3, []],
  [MOUSE, MAP_TYPE.BASE, MODEL_CAMP.MATCH_ENEMY_CAMP, 3, []],
])(
  '%s on a map of type %i in camp %i, grown to star %i, wears %j on a mirrored field',
  (id, mapType, modelCamp, star, badge) => {
    const container = newContainer({ mapType });
    const model = modelOf(id, { modelCamp, modelStar: 1 });
    // Set before the view is made. The badge then has to be turned by scaleX -1, so that its
    // number is not mirrored with the field.
    model.battleState.isChangeScreen = true;
    container.addEntityView(model);
    // The view was made with star 1, so the badge has to follow a later change of the model.
    model.modelStar = star;
    container.update();
    const seen = badgesIn(container.node).flatMap(({ starNode }) => [
      starNode!.getComponent(Sprite)!.frame!.name,
      starNode!.scaleX,
    ]);
    expect(seen).toEqual(badge);
  },
);

it('removes by degrees: bosses and avatars on request, the ground only with its map, and shows that once', () => {
  const container = newContainer();
  const [ground, boss, avatar] = [modelOf(MAGMA), modelOf(MOUSE_IDS.king), modelOf(AVATAR)];
  for (const model of [ground, modelOf(MAGMA), boss, modelOf(MOUSE), modelOf(FOOD), modelOf(BULLET)])
    container.addEntityView(model);
  container.addBattlePlayerView(avatar);
  // Asking for the ground itself to be removed has no effect, as the next check shows. The second
  // MAGMA model never appears in either list.
  container.removeEntityView(ground);
  container.removeEntityViewList();
  // The plain mouse, the food and the bullet are gone. The boss still counts as a living mouse, so
  // checkEntityAllDie stays false.
  expect({ shown: shownIn(container.node), areMiceGone: container.checkEntityAllDie() }).toEqual({
    shown: [ground, boss, avatar],
    areMiceGone: false,
  });
  container.removeAllEntityView();
  expect({ shown: shownIn(container.node), areMiceGone: container.checkEntityAllDie() }).toEqual({
    shown: [ground],
    areMiceGone: true,
  });
  // Only a different mapId clears the ground; all else of the map's data is passed on unchanged.
  container.initBattleContainerData({ ...container.mapInfo!, mapId: 1 });
  expect(shownIn(container.node)).toEqual([]);
});

it('with bullets switched off shows no new ones, no new fire and no stars', () => {
  const container = newContainer();
  const before = [modelOf(FOOD, { modelStar: 2 }), modelOf(BULLET)];
  for (const model of before) container.addEntityView(model);
  // 1 switches bullets off. The bullet that is already shown stays, but the star of the food has
  // to vanish at once.
  container.updateBulletStatus(1);
  for (const model of [modelOf(BULLET), modelOf(FIRE)]) container.addEntityView(model);
  expect({ shown: shownIn(container.node), badges: badgesIn(container.node).length }).toEqual({
    shown: before,
    badges: 0,
  });
  // The same star comes back with 0, without the food being added again.
  container.updateBulletStatus(0);
  expect(badgesIn(container.node)).toHaveLength(1);
});

it('lets icons of talents rise: none of a backlog, and one of healing on a cell at a time', async () => {
  const { HP_RECOVERY, ATTACK_BANG } = CARD_RAND_ATTR;
  const container = newContainer();
  const model = modelOf(FOOD, { row: 2 });
  container.addEntityView(model);
  // Queues talents on the model, reads the icons after 0.1 seconds, then lets 0.3 more pass, so
  // that they are out of the way of the next call.
  const risenAfter = async (...ids: number[]) => {
    model.arrRandAttrIdList.push(...ids);
    await play(0.1);
    const names = container.distAttrContainerNodes[2]![1]!.findComponents(Sprite).map(({ name }) => Number(name));
    await play(0.3);
    return names;
  };
  // Four ids at once are a backlog and show nothing. Three in the next call show again, and there
  // the two healings share one icon.
  expect(await risenAfter(ATTACK_BANG, ATTACK_BANG, ATTACK_BANG, ATTACK_BANG)).toEqual([]);
  expect(await risenAfter(ATTACK_BANG, HP_RECOVERY, HP_RECOVERY)).toEqual([HP_RECOVERY, ATTACK_BANG]);
  expect(await risenAfter(HP_RECOVERY)).toEqual([HP_RECOVERY]);
});

it('tells the guide who stands on a cell now', () => {
  const container = newContainer();
  container.battleMapData = { mapStartX: -258 } as BattleMapData;
  const cells = ['GRID-2-3', 'GRID-2-4'].map((key) => guideData.registerTarget(key, container.node));
  const mouse = modelOf(MOUSE, { row: 2, position: { x: 30, y: 0, z: 0 } });
  // The cells are 70 wide and start at -258. At x 30 the mouse is 288 from the start, or 4.1
  // cells, so in cell 4; at x 20 it is 278, or 3.97, so in cell 3. The second update therefore
  // also has to empty cell 4.
  container.addEntityView(mouse);
  container.updateBeginnerGuideData();
  mouse.position.x = 20;
  container.updateBeginnerGuideData();
  expect(cells).toMatchObject([
    { modelType: MODEL_TYPE.ENEMY, modelID: MOUSE },
    { modelType: 0, modelID: '' },
  ]);
});

async function watch(mapId: number): Promise<WatchedBattle> {
  const field = battleNode().addComponent(WatchedBattle);
  await session.finish(field.open(mapId, allFoods()));
  // Stops the field from running by itself, so that the tests alone move it on with run.
  field.speed = 0;
  field.plant(allFoods(), [1, 2, 3]);
  return field;
}

it.each([10105, 10201, 10210])(
  'battle %i goes the same way watched or not, and every model has its view',
  async (mapId) => {
    const [watched, unseen] = [await watch(mapId), await watch(mapId)];
    // This battle loses both its listeners and its views. If either had a say in the battle, its
    // digest would drift away from that of the watched one.
    unseen.battle.outside.emit = () => {};
    unseen.container.removeAllEntityView();
    for (let frame = 0; frame < 1500; frame++) {
      for (const { battle } of [watched, unseen]) {
        // Every 50 frames the first common mouse is stunned and hidden, in both battles alike, so
        // that these states are drawn as well. The value is false between those frames and
        // undefined when no mouse is left; the check below covers both.
        const mouse = frame % 50 === 0 && battle.lists.arrEnemyCommonModelList[0];
        if (mouse) Object.assign(mouse.battleData, { vertigoTime: 3, hideTime: 20 });
      }
      watched.run(4);
      watched.container.update();
      unseen.run(4);
      if (frame % 10 === 0) expect(digestOf(watched.battle)).toBe(digestOf(unseen.battle));
    }
    const { lists, arrFireFlyingModelList } = watched.battle;
    const living = new Set<ShownModel>([
      ...lists.all.flat(),
      ...arrFireFlyingModelList,
      ...lists.arrDelayDeleteModelList,
    ]);
    const drawn = shownIn(watched.node).filter((model) => model?.modelType !== MODEL_TYPE.GRID);
    // delete returns true once for each living model. What remains is a view without a living
    // model, or a second view of the same one. It also empties the set, so the next check must
    // come after it and finds the models without a view.
    expect(drawn.filter((model) => !living.delete(model!))).toEqual([]);
    expect([...living].filter((model) => model.modelType !== MODEL_TYPE.GRID)).toEqual([]);
    expect(watched.node.findComponents(BattleEntityView).flatMap(({ errorLabel }) => errorLabel?.text ?? [])).toEqual(
      [],
    );
  },
);

it('ends with its node, idle views included', async () => {
  const renderers = game.activeRenderers.size;
  const field = await watch(10102);
  field.run(3000);
  const { pool } = field.container;
  // Gathered before the field is destroyed, from the tree and from the pool, as idle views in the
  // pool have to end with it too.
  const views = [
    ...field.node.findComponents(BattleEntityView),
    ...[...pool.distBattleEntityViewPoolList.values()].flat(),
  ];
  field.node.destroy();
  expect({ viewsLeft: views.filter(({ isValid }) => isValid).length, renderers: game.activeRenderers.size }).toEqual({
    viewsLeft: 0,
    renderers,
  });
});
