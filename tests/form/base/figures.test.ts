/*
 * Checks the views that draw cards, roles and heads as animated figures. Most tests start one or
 * more drawings in a shared holder, wait for them together and read the visible skeletons back by
 * name, in drawing order. Because drawings load asynchronously, several tests start a second one
 * before the first has arrived, and the later request has to win. Spies on shared objects are
 * undone when their test ends, since the session is renewed but the modules are not.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { FOOD_IDS, MOUSE_IDS, THINGS, TRINKETS } from '../../../content/cast';
import { TOWN_HOUSES } from '../../../content/tables/town';
import { SkeletonView } from '../../../src/components/base';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { EQUIP_POS_TYPE, PLAYER_ANI_TYPE, ROLE_GANDER_TYPE } from '../../../src/define';
import { BAG_EQUIP_POS_LAYER } from '../../../src/define/client';
import { FrameAnimation, type Node } from '../../../src/engine';
import { CardView } from '../../../src/form/base/CardView';
import { RoleHeadView } from '../../../src/form/base/RoleHeadView';
import { RoleView } from '../../../src/form/base/RoleView';
import { openAs, type Session } from '../../play/openAs';
import { figuresIn, place } from './fixture';

const { BOY, GIRL } = ROLE_GANDER_TYPE;
const [PIPE, COAT, WINGS, XIAOLONG] = [
  THINGS.blowpipe.modelID,
  THINGS.winterCoat.modelID,
  TRINKETS.wings.modelID,
  FOOD_IDS.xiaolong,
];
const CHIEF = TOWN_HOUSES.chief.assetName;

let me: Session;
let holder: Node;
const shown = () => figuresIn(holder).map(({ name }) => name);
beforeEach(async () => {
  me = await openAs('demo');
  holder = place();
});

// Star 12 adds the drummer as a badge, while stars 0 and 19 add none. The stove with star 3 is
// asked for first and must leave neither figure nor badge.
it.each([
  [0, []],
  [12, [MOUSE_IDS.drummer]],
  [19, []],
])('a card of star %i shows the model and the badge that were asked for last', async (star, badge) => {
  const view = CardView.create(holder);
  await me.finish(Promise.all([view.updateView(FOOD_IDS.stove, 3), view.updateView(XIAOLONG, star)]));
  expect(shown()).toEqual([XIAOLONG, ...badge]);
});

it('a card view changes between figures and single pictures', async () => {
  const view = CardView.create(holder);
  // Counts only clips that can be seen, so a picture that is merely hidden for later use does not
  // matter.
  const clips = () =>
    holder.findComponents(FrameAnimation).flatMap(({ node }) => (node.activeInHierarchy ? [node.name] : []));
  // Goes from a figure to one picture and on to another, so both kinds of change are covered
  // before the figure returns.
  for (const modelID of [XIAOLONG, THINGS.meatBall.modelID, THINGS.iceChip.modelID])
    await me.finish(view.updateView(modelID, 0));
  expect({ figures: shown(), clips: clips() }).toEqual({ figures: [], clips: [THINGS.iceChip.modelID] });
  await me.finish(view.updateView(XIAOLONG, 0));
  expect({ figures: shown(), clips: clips() }).toEqual({ figures: [XIAOLONG], clips: [] });
});

// The layers decide what is drawn: without them the blowpipe stays away even though it is worn.
// The unknown third id is passed over, and the apron is added because no costume is worn.
it.each([
  ['no weapon', undefined, [WINGS, THINGS.girlApron.modelID]],
  ['all', BAG_EQUIP_POS_LAYER, [WINGS, THINGS.girlApron.modelID, PIPE]],
])('a role shows %s by its layers, in the base costume, and leaves the list alone', async (_, layers, names) => {
  const worn = [PIPE, WINGS, '0x14999999'].map(Number);
  const view = RoleView.create(holder, layers);
  await me.finish(view.initRoleEquipData(1, GIRL, worn));
  expect(shown()).toEqual(names);
  // The apron must not be pushed into the caller's array, which would grow to 4.
  expect(worn).toHaveLength(3);
  view.updateRoleState({ x: 5 }, PLAYER_ANI_TYPE.RUN);
  // All the parts have to run together, or the clothes would come apart from the body.
  expect(figuresIn(holder).map(({ playing }) => playing)).toEqual(names.map(() => 'RUN1'));
});

it("a row that is used again never wears the earlier player's late clothes", async () => {
  const [view, head] = [RoleView.create(holder), RoleHeadView.create(holder)];
  // Dresses the role and the head alike and returns both promises unawaited, so that two calls can
  // overlap.
  const dress = (ids: number[]) => [view.initRoleEquipData(1, BOY, ids), head.initRoleEquipData(null, BOY, ids)];
  await me.finish(Promise.all(dress([])));
  // The empty list is asked for while coat and wings are still loading; each view must end with
  // the base costume alone.
  await me.finish(Promise.all([...dress([COAT, WINGS].map(Number)), ...dress([])]));
  expect(shown()).toEqual([THINGS.boyApron.modelID, THINGS.boyApron.modelID]);
});

it('figures that are to look as they do go on moving', async () => {
  const [card, role, head] = [CardView.create(holder), RoleView.create(holder), RoleHeadView.create(holder)];
  // The head gets a callback that sets it moving, since it would otherwise arrive paused.
  const showAll = (costume = COAT) => [
    card.updateView(XIAOLONG, 3),
    role.initRoleEquipData(1, BOY, [costume, WINGS].map(Number)),
    head.initRoleEquipData(null, BOY, [Number(costume)], () => head.pausedAnimation(false)),
  ];
  await me.finish(Promise.all(showAll()));
  // Set on the prototype, the spy hears all three views, and it is set after the first drawing so
  // that only the repeat counts.
  const play = vi.spyOn(SkeletonView.prototype, 'play');
  onTestFinished(() => play.mockRestore());
  await me.finish(Promise.all(showAll()));
  expect(play).not.toHaveBeenCalled();
  // The control case: a new costume does start an animation, so the silence before was not due to
  // a spy that hears nothing.
  await me.finish(Promise.all(showAll(THINGS.boyApron.modelID)));
  expect(play).toHaveBeenCalled();
});

it('a head arrives frozen, and has a name once it is given one', async () => {
  const head = RoleHeadView.create(holder);
  const drawn = head.initRoleEquipData('', BOY);
  // Comes before the figure is there and must not carry over: the head still arrives paused.
  head.pausedAnimation(false);
  await me.finish(drawn);
  expect({ isPaused: figuresIn(holder)[0]!.paused, texts: me.texts(holder) }).toEqual({ isPaused: true, texts: [] });
  await me.finish(head.initRoleEquipData('糯米团', BOY));
  // Setting an animation is what releases the pause.
  head.setAnimation(PLAYER_ANI_TYPE.IDLE);
  expect({ isPaused: figuresIn(holder)[0]!.paused, texts: me.texts(holder) }).toEqual({
    isPaused: false,
    texts: ['糯米团'],
  });
});

it("cards and worn pieces can be shown as a scene's figure, and as themselves again", async () => {
  const [card, role] = [CardView.create(holder), RoleView.create(holder)];
  await me.finish(Promise.all([card.updateViewOther(XIAOLONG, 0, CHIEF), role.updateViewOther(WINGS, CHIEF, 0.8)]));
  const looks = () => figuresIn(holder).map(({ name, playing, node }) => ({ name, playing, scale: node.scaleX }));
  expect(looks()).toEqual([
    { name: CHIEF, playing: 'IDLE1', scale: 1 },
    { name: WINGS, playing: 'IDLE1', scale: 0.8 },
  ]);
  // The wings look the same by name in both forms, so their skeleton data is kept to tell the
  // scene's figure from the real one.
  const sceneFigure = figuresIn(holder)[1]!.data;
  await me.finish(
    Promise.all([card.updateViewOther('0x1fffffff', 0, CHIEF), role.initRoleEquipData(1, BOY, [Number(WINGS)])]),
  );
  // The unknown card now draws nothing, which moves the role's wings to the first place, back at
  // scale 1.
  expect(looks()[0]).toEqual({ name: WINGS, playing: 'IDLE1', scale: 1 });
  expect(figuresIn(holder)[0]!.data).not.toBe(sceneFigure);
});

it('a role wears a title above all else, and nothing else in its place', async () => {
  const wings = analysesCardConfig.getModelInfoByID(WINGS)!;
  const title = { ...wings, pos: EQUIP_POS_TYPE.TITLE, resourceID: '0x80000003' };
  const role = RoleView.create(holder);
  await me.finish(role.initRoleEquipData(1, BOY));
  // The mocked answer serves one call. The role is therefore dressed beforehand, and the first
  // initRoleTitle sees a title where the second sees plain wings again.
  const models = vi.spyOn(analysesCardConfig, 'getModelInfoByID').mockReturnValueOnce(title);
  onTestFinished(() => models.mockRestore());
  await me.finish(role.initRoleTitle(WINGS, { x: 0, y: 400 }, 0.5));
  const { playing, node } = figuresIn(holder).at(-1)!;
  expect({ playing, y: node.y, scale: node.scaleX }).toEqual({ playing: 'IDLE1', y: 400, scale: 0.5 });
  await me.finish(role.initRoleTitle(WINGS, { x: 0, y: 400 }, 0.5));
  // Wings that are no title are refused, and the title worn until then is taken off as well.
  expect(shown()).toEqual([THINGS.boyApron.modelID]);
});

it('a role that has a handler can be tapped', async () => {
  const role = RoleView.create(holder);
  const onTap = vi.fn();
  role.addGridEvent(onTap);
  await me.finish(role.initRoleEquipData(7, BOY));
  await me.tap(role.node);
  // The handler gets the list with the base costume filled in, although no pieces were passed.
  expect(onTap).toHaveBeenCalledExactlyOnceWith(role, 7, [Number(THINGS.boyApron.modelID)]);
});
