/*
 * Checks what one entity view makes of its model: place, scale, tint, motion, sounds and extras
 * such as the time bar. The model is the input; tests change its fields, let container.update()
 * carry the change over, and read the nodes. Clips move with the engine's time instead, which
 * play() advances. Views are handed on from one model to the next, so several tests show a second
 * model to see that nothing of the first is left. The container and session are made anew before
 * each test.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { FOOD_IDS, THINGS } from '../../../content/cast';
import { DIE } from '../../../content/tables/battle/mice/mouse';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { AudioMgr } from '../../../src/core/AudioMgr';
import { COLOR_STATUS, MODEL_ROTATION_TYPE } from '../../../src/define';
import { FrameAnimation, Skeleton, Sprite } from '../../../src/engine';
import { play } from '../../../src/engine/headless';
import type { EntityModel } from '../../../src/scene/battle/model/EntityModel';
import { type BattleContainerView, BattleEntityView, previewEntity } from '../../../src/scene/battle/view';
import type { Session } from '../../play/openAs';
import { action } from '../fixture';
import { BULLET, FOOD, MOUSE, modelOf, newContainer, openWithModels } from './field';

const { boyApron, blowpipe, iceBlowpipe, charred, tower, iceChip } = THINGS;
let session: Session;
let container: BattleContainerView;

beforeEach(async () => {
  const things = [boyApron, blowpipe, iceBlowpipe, charred, tower, iceChip].map(({ modelID }) => modelID);
  session = await openWithModels(FOOD_IDS.stove, FOOD_IDS.chestnut, ...things);
  container = newContainer();
});

/**
 * Adds the model and finds its view in the two lists for bodies and bullets. Avatars are kept in a
 * third list, so they cannot be found this way.
 */
function show(model: EntityModel): BattleEntityView {
  container.addEntityView(model);
  const views = [...container.arrBattleEntityViewList, ...container.arrBulletsEntityViewList];
  return views.find(({ entityModel }) => entityModel === model)!;
}

const skeletonOf = (view: BattleEntityView) => view.spineNode!.getComponent(Skeleton)!;
/**
 * Only for views with an animationNode, such as those of bullets; views with a skeleton have a
 * spineNode, which skeletonOf reads.
 */
const clipOf = (view: BattleEntityView) => view.animationNode!.getComponent(FrameAnimation)!.state('IDLE1')!;

it('follows its model, stays behind while that is absent, and comes back where it is then', () => {
  const model = modelOf(MOUSE);
  const view = show(model);
  const seenAfter = (x: number, missTime: number) => {
    // Height follows from x, at a tenth of it, so one number tells which of the three positions
    // the view has taken over.
    Object.assign(model, { position: { x, y: 5 }, posZ: x / 10, missTime });
    container.update();
    return { isShown: view.node.active, x: view.node.x, height: view.spineNode!.y };
  };
  expect(seenAfter(100, 0)).toEqual({ isShown: true, x: 100, height: 10 });
  // While missTime runs, the view is hidden and keeps its old place: x 200 is never drawn. On its
  // return it goes straight to 300.
  expect(seenAfter(200, 3)).toEqual({ isShown: false, x: 100, height: 10 });
  expect(seenAfter(300, 0)).toEqual({ isShown: true, x: 300, height: 30 });
});

it('scales, mirrors and turns; a listed clip keeps its own scale, and a tower turns with the screen', () => {
  const models = [
    modelOf(MOUSE, {}, { scale: -0.8 }),
    modelOf(BULLET, {}, { scale: 2 }),
    modelOf(tower.modelID),
    modelOf(FOOD),
  ];
  // The tower and the food are both on a turned screen, yet only the tower is mirrored below.
  for (const model of models.slice(2)) model.battleState.isChangeScreen = true;
  const bodies = models.map(show).map((view) => view.spineNode ?? view.animationNode!);
  // A negative scale mirrors x alone: -0.8 gives -0.8 and 0.8. The bullet ignores the scale of 2
  // in its data.
  expect(bodies.map(({ scaleX, scaleY }) => [scaleX, scaleY])).toEqual([
    [-0.8, 0.8],
    [1, 1],
    [-1, 1],
    [1, 1],
  ]);

  // Changing the face flips the sign of scaleX, from -0.8 to 0.8, and a turn by 90 becomes angle
  // -90. Both have to reach a view that already exists.
  models[0]!.changeFace();
  models[1]!.onRotation(MODEL_ROTATION_TYPE.ROTATE_90);
  container.update();
  expect({ mouseScaleX: bodies[0]!.scaleX, bulletAngle: bodies[1]!.angle }).toEqual({
    mouseScaleX: 0.8,
    bulletAngle: -90,
  });
});

it('fades a hidden model over its tint, until the tint changes', () => {
  const model = modelOf(MOUSE);
  const view = show(model);
  const lookAfter = (colorStatus: COLOR_STATUS, hideTime: number) => {
    model.colorStatus = colorStatus;
    model.battleData.hideTime = hideTime;
    container.update();
    return { opacity: view.node.opacity, color: skeletonOf(view).color };
  };
  expect(lookAfter(COLOR_STATUS.BE_HIT, 0)).toEqual({ opacity: 255, color: '#ffb0a0' });
  // The tint changes in the same frame in which hiding begins, and hiding wins: the figure becomes
  // white and half clear.
  expect(lookAfter(COLOR_STATUS.BE_ICED, 5)).toEqual({ opacity: 100, color: '#ffffff46' });
  // A new tint during hiding shows in the colour again, while the node keeps opacity 100.
  expect(lookAfter(COLOR_STATUS.BE_POISONED, 4)).toEqual({ opacity: 100, color: '#b7e07a' });
  // The end of hiding restores plain white, although the status is still BE_POISONED.
  expect(lookAfter(COLOR_STATUS.BE_POISONED, 0)).toEqual({ opacity: 255, color: '#ffffffff' });
});

it('stands still during a stun, a clip only from two frames on, and leaves the end of hiding to the battle', () => {
  const models = [modelOf(MOUSE), modelOf(BULLET)];
  const [mouse, bullet] = models.map(show);
  const pausedAt = (vertigoTime: number) => {
    for (const { battleData } of models) Object.assign(battleData, { vertigoTime, hideTime: 9 });
    container.update();
    return [skeletonOf(mouse!).paused, clipOf(bullet!).isPaused];
  };
  // The skeleton stops at any stun. The clip stops from 2 on, and once stopped it stays so at 1
  // until the stun is 0; that is why 1 gives two different results here.
  expect([1, 2, 1, 0].map(pausedAt)).toEqual([
    [true, false],
    [true, true],
    [true, true],
    [false, false],
  ]);
  // The view only reads hideTime. If it counted down too, hiding would end sooner in a battle that
  // is watched.
  expect(models.map(({ battleData }) => battleData.hideTime)).toEqual([9, 9]);
});

it('stays stopped at the end of a battle, and keeps nothing for its next model', async () => {
  // Carries everything that could stick to a view: a tint, a turn, a mirrored face and, further
  // down, a stopped clip and an absence.
  const first = modelOf(BULLET, { colorStatus: COLOR_STATUS.BE_ICED, currentRotation: MODEL_ROTATION_TYPE.ROTATE_45 });
  first.changeFace();
  const view = show(first);
  await play(0.1);
  view.stopEntityView();
  await play(0.1);
  expect(clipOf(view).isPaused).toBe(true);
  first.missTime = 5;
  container.update();
  container.removeEntityView(first);

  // The same view has to be handed out again, otherwise the checks that follow would look at a new
  // one and prove nothing.
  expect(show(modelOf(BULLET))).toBe(view);
  const body = view.animationNode!;
  expect({
    isActive: view.node.active,
    scaleX: body.scaleX,
    angle: body.angle,
    color: body.getComponent(Sprite)!.color,
  }).toEqual({ isActive: true, scaleX: 1, angle: 0, color: '#ffffffff' });
  const { isPaused, time } = clipOf(view)!;
  expect({ isPaused, time }).toEqual({ isPaused: false, time: 0 });
  // Cleaning the view must not write back into the model that has left it.
  expect(first.colorStatus).toBe(COLOR_STATUS.BE_ICED);
});

it('takes the picture of the kind that its model becomes, turned as before', () => {
  const [food, bullet] = [modelOf(FOOD), modelOf(BULLET, { currentRotation: MODEL_ROTATION_TYPE.ROTATE_180 })];
  const [foodView, bulletView] = [show(food), show(bullet)];
  // The data is replaced on the living models, without removing or adding them, so update alone
  // has to notice the change.
  food.modelData = analysesCardConfig.getModelData(FOOD_IDS.stove)!;
  bullet.modelData = analysesCardConfig.getModelData(iceChip.modelID)!;
  container.update();
  const { name, playing } = skeletonOf(foodView);
  expect({ name, playing }).toEqual({ name: FOOD_IDS.stove, playing: 'IDLE1' });
  // A single child means that the old picture is gone and not just covered. The new one has to
  // take over the turn of 180.
  expect(bulletView.node.children.map(({ name, angle }) => ({ name, angle }))).toEqual([
    { name: iceChip.modelID, angle: 180 },
  ]);
});

it('lets the remains of a blast run through, whatever their action is called', () => {
  const skeleton = skeletonOf(
    show(modelOf(charred.modelID, {}, { arrActionList: [action(0, { actionName: 'BOOM' })] })),
  );
  // Set after the view was shown, so the first play does not count and only a restart by update
  // would.
  const restart = vi.spyOn(skeleton, 'play');
  container.update();
  expect({ playing: skeleton.playing, restarts: restart.mock.calls.length }).toEqual({ playing: 'DIE1', restarts: 0 });
});

it('lets a death, a blast and the star of a hit end, however long the battle takes to remove them', async () => {
  const [walker, beaten, bomb, burst] = [MOUSE, MOUSE, FOOD_IDS.chestnut, BULLET].map((id) => modelOf(id));
  beaten!.runAction(DIE);
  burst!.runAction(1);
  // Each entry is a function that writes the current matrices of the figure as text, so that two
  // moments can be compared by value.
  const poses = [walker!, beaten!, bomb!].map((model) => {
    const skeleton = skeletonOf(show(model));
    return () => JSON.stringify(skeleton.pose!.parts.map(({ matrix }) => matrix));
  });
  const star = show(burst!).animationNode!.getComponent(FrameAnimation)!.state('DIE1')!;
  await play(1.4);
  const before = poses.map((pose) => pose());
  await play(0.3);
  // The walker is the counter-check: its pose has to change in the same 0.3 seconds in which the
  // beaten mouse and the bomb hold theirs. Without it a standing clock would pass.
  expect(poses.map((pose, i) => pose() === before[i])).toEqual([false, true, true]);
  // Stands at the end of its clip, neither looping nor starting again.
  expect(star.time).toBe(star.duration);
});

it('names a missing action over the figure, and complains of missing art once', () => {
  const view = show(modelOf(FOOD, {}, { arrActionList: [action(0, { actionName: 'DANCE' })] }));
  expect(view.errorLabel?.text).toBe(`${analysesCardConfig.getModelInfoByID(FOOD)!.modelName}缺少动作DANCE`);

  show(modelOf(BULLET, {}, { modelID: '0x00020119', resourceID: '0x00020119' }));
  // Showing the model and two updates give three chances to complain, of which only one line may
  // come.
  container.update();
  container.update();
  expect(session.faults().filter((line) => line.startsWith('报错未知或未加载的动画'))).toHaveLength(1);
});

it('plays each sound once, also that of a model which leaves in the same frame', () => {
  const played = vi.spyOn(AudioMgr.instance(), 'playSound');
  const [biter, unseen, leaver] = ['2117', '2118', '3009'].map((effectMusicID) => modelOf(MOUSE, { effectMusicID }));
  unseen!.setOnPlaying(false);
  for (const model of [biter, unseen, leaver]) show(model!);
  // Leaves before any update has run, so its sound has to be played without waiting for one. That
  // is why 3009 comes before 2117 in the result.
  container.removeEntityView(leaver!);
  container.update();
  // The second update must not play anything again.
  container.update();
  expect(played.mock.calls.flat()).toEqual(['sound/effect/3009', 'sound/effect/2117']);
});

it('shows the time that a card of a match has left, the right way round', () => {
  const model = modelOf(FOOD);
  Object.assign(model.battleState, { isPvpMode: true, isChangeScreen: true });
  model.battleData.dieTime = 299;
  const bar = show(model).timeProgress!;
  model.battleData.dieTime = 75;
  container.update();
  // The bar is turned by -1 to undo the mirrored screen, so that it still empties in the usual
  // direction.
  expect({ fillWidth: bar.bar!.node.width, scaleX: bar.node.scaleX }).toEqual({ fillWidth: 12.5, scaleX: -1 });
  container.removeEntityView(model);
  // This food is in no match. The bar may exist on its view but has to be inactive, also when the
  // view has shown one before.
  expect(show(modelOf(FOOD)).timeProgress!.node.active).toBe(false);
});

it('dresses an avatar, changes his weapon, and leaves him as a ghost while he is beaten', () => {
  const avatar = modelOf(boyApron.modelID, { arrBindEntityModelList: [modelOf(blowpipe.modelID)] });
  container.addBattlePlayerView(avatar);
  const { node } = container.arrBattlePlayerViewList[0]!;
  const worn = () => node.findComponents(Skeleton).map(({ name, playing, paused }) => ({ name, playing, paused }));
  // Replacing the list changes the model alone; updateBattlePlayerEquip makes the view take off
  // the old weapon and put on the new one.
  avatar.arrBindEntityModelList = [modelOf(iceBlowpipe.modelID)];
  avatar.arrBindEntityModelList[0]!.runAction(1);
  container.updateBattlePlayerEquip(avatar);
  container.update();
  expect(worn()).toEqual([
    { name: boyApron.modelID, playing: 'IDLE1', paused: false },
    { name: iceBlowpipe.modelID, playing: 'ATTACK1', paused: false },
  ]);

  avatar.battleData.hp = 0;
  container.update();
  // A second update with hp still 0 must leave the ghost as it is.
  container.update();
  const ghost = () => ({ opacity: node.opacity, paused: worn().map(({ paused }) => paused) });
  expect(ghost()).toEqual({ opacity: 100, paused: [true, true] });
  // With hp back, both the figure and the weapon have to move again at full opacity.
  avatar.initHp();
  container.update();
  expect(ghost()).toEqual({ opacity: 255, paused: [false, false] });
});

it('previews cards of both kinds of body in one view, and keeps the last for one that is not loaded', () => {
  const view = BattleEntityView.create();
  const card = analysesCardConfig.getBattleCardData(FOOD, 0)!;
  // Counts active bodies only, as a view that changes between clip and skeleton may keep the other
  // one hidden.
  const bodies = () => view.node.children.filter(({ active }) => active).map(({ name }) => name);
  previewEntity(view, { ...card, modelID: BULLET }, { x: 0, y: 0 });
  expect(bodies()).toEqual([BULLET]);
  previewEntity(view, card, { x: 30, y: 40 });
  // An id without a loaded model gives null, and the view keeps both the food and its place at 30,
  // 40.
  expect(previewEntity(view, { ...card, modelID: '0x11ffffff' }, { x: 0, y: 0 })).toBeNull();
  expect({ bodies: bodies(), x: view.node.x, y: view.node.y }).toEqual({ bodies: ['BattleEntityNode'], x: 30, y: 40 });
});

it('tells the editor the lengths of actions, and outlines cubes about the feet', () => {
  const view = show(modelOf(FOOD, { position: { x: 100, y: 50, z: 0 } }));
  const { totalFrame } = view.entityModel!.modelData.arrActionList.find(({ actionName }) => actionName === 'ATTACK1')!;
  expect({ totalFrame: view.editorTotalFrame('ATTACK1'), isPlayed: view.editorPlayAnimation('ATTACK1') }).toEqual({
    totalFrame,
    isPlayed: true,
  });
  // Drawn twice with the same cube: the second call has to wipe the first, or four boxes would be
  // found instead of two.
  for (let i = 0; i < 2; i++) {
    view.cleanAndDrawCube(
      view.distCubeGraphicsNode[1],
      { bottom: { x: 90, y: 45, z: 0 }, top: { x: 120, y: 55, z: 60 } },
      1,
    );
  }
  const boxes = view.distCubeGraphicsNode[1]!.strokes.map(({ x, y, width, height }) => [x, y, width, height]);
  // Places are relative to the feet at 100, 50: the bottom starts at 90 - 100 = -10 and 45 - 50 =
  // -5, and is 30 wide and 10 high. The top is the same box raised by its z of 60, to 55.
  expect(boxes).toEqual([
    [-10, -5, 30, 10],
    [-10, 55, 30, 10],
  ]);
});
