import { beforeEach, expect, it } from 'vitest';
import { PLAYER_ANI_TYPE, ROLE_GANDER_TYPE } from '../../../src/define';
import { BAG_EQUIP_POS_LAYER } from '../../../src/define/constant';
import { FrameAnimation, type Node } from '../../../src/engine';
import { CardView } from '../../../src/form/base/CardView';
import { RoleHeadView } from '../../../src/form/base/RoleHeadView';
import { RoleView } from '../../../src/form/base/RoleView';
import { openAs, type Session } from '../../play/openAs';
import { figuresIn, place } from './fixture';

const { BOY, GIRL } = ROLE_GANDER_TYPE;
const [PIPE, COAT, WINGS, XIAOLONG] = ['0x14110100', '0x14600230', '0x14700010', '0x11130014'];

let me: Session;
let holder: Node;
const shown = () => figuresIn(holder).map(({ name }) => name);
beforeEach(async () => {
  me = await openAs('demo');
  holder = place();
});

it.each([
  [0, []],
  [12, ['0x00000012']],
  [19, []],
])('a card of star %i shows the model and the badge that were asked for last', async (star, badge) => {
  const view = CardView.create(holder);
  await me.finish(Promise.all([view.updateView('0x11110014', 3), view.updateView(XIAOLONG, star)]));
  expect(shown()).toEqual([XIAOLONG, ...badge]);
});

it('a card view changes between figures and single pictures', async () => {
  const view = CardView.create(holder);
  const clips = () =>
    holder.findComponents(FrameAnimation).flatMap(({ node }) => (node.activeInHierarchy ? [node.name] : []));
  for (const modelID of [XIAOLONG, '0x00020001', '0x00020002']) await me.finish(view.updateView(modelID, 0));
  expect([shown(), clips()]).toEqual([[], ['0x00020002']]);
  await me.finish(view.updateView(XIAOLONG, 0));
  expect([shown(), clips()]).toEqual([[XIAOLONG], []]);
});

it.each([
  ['no weapon', undefined, [WINGS, '0x14600220']],
  ['all', BAG_EQUIP_POS_LAYER, [WINGS, '0x14600220', PIPE]],
])('a role shows %s by its layers, in the base costume, and leaves the list alone', async (_, layers, names) => {
  const worn = [PIPE, WINGS, '0x14999999'].map(Number);
  const view = RoleView.create(holder, layers);
  await me.finish(view.initRoleEquipData(1, GIRL, worn));
  expect(shown()).toEqual(names);
  expect(worn).toHaveLength(3);
  view.updateRoleState({ x: 5 }, PLAYER_ANI_TYPE.RUN);
  expect(figuresIn(holder).map(({ playing }) => playing)).toEqual(names.map(() => 'RUN1'));
});

it("a row that is used again never wears the earlier player's late clothes", async () => {
  const [view, head] = [RoleView.create(holder), RoleHeadView.create(holder)];
  const dress = (ids: number[]) => [view.initRoleEquipData(1, BOY, ids), head.initRoleEquipData(null, BOY, ids)];
  await me.finish(Promise.all(dress([])));
  await me.finish(Promise.all([...dress([COAT, WINGS].map(Number)), ...dress([])]));
  expect(shown()).toEqual(['0x14600210', '0x14600210']);
});

it('a head arrives frozen, and has a name once it is given one', async () => {
  const head = RoleHeadView.create(holder);
  const drawn = head.initRoleEquipData('', BOY);
  head.pausedAnimation(false);
  await me.finish(drawn);
  expect([figuresIn(holder)[0]!.paused, me.texts(holder)]).toEqual([true, []]);
  await me.finish(head.initRoleEquipData('糯米团', BOY));
  head.setAnimation(PLAYER_ANI_TYPE.IDLE);
  expect([figuresIn(holder)[0]!.paused, me.texts(holder)]).toEqual([false, ['糯米团']]);
});
