/** Who keeps the game open over midnight sees what he would see if he loaded it anew. */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { activityServerData } from '../../src/data/activityServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { Button, FrameAnimation, Label, type Node, RichText, Skeleton, Sprite } from '../../src/engine';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { type Example, loadExamples } from '../../src/gallery/examples';
import { openAt, reload, type Session } from '../play/openAs';
import { endRoundToday } from './activity/fixture';

/** A day, a week, a month, a season and a round of activities end together. */
const EVE = '2024-06-30T23:59:10';
const SECONDS_PAST_MIDNIGHT = 120;

/** What is not compared, and why: features, screens or single examples. */
const LEFT_OUT: Record<string, string> = {
  battle: 'a battle goes on as it began',
  BattleForm: 'a battle goes on as it began',
  editor: 'it knows no days',
  gallery: 'no part of the game',
  SystemMessageForm: 'notices go by themselves',
  CollectForm: 'its previews play on',
  guide: 'it closes other screens, and its steps know no days',
  tips: 'they say what they were opened with',
  Town: 'the street, of which there is but one',
  BattleStartView: 'nothing opens it',
  'ActivityForm.luckyCat': 'nothing opens this panel',
  'ActivityForm.upgradeRank': 'nothing opens this panel',
  'ActivityForm.transferRank': 'nothing opens this panel',
  OpenGroupForm: "the stand-in's servers are always in their third day",
  RoleGoodsListForm: "another player's shop is shown as it was when it was tapped",
  GroupListForm: 'the example dates its records itself',
  'ChatForm.record': 'the example dates its records itself',
  'RecallForm.invitees': 'the example dates its records itself',
  HotLoveAwardForm: 'only the client believes in this marriage',
  MarryPassForm: 'only the client believes in this marriage',
  'MarryForm.couple': 'only the client believes in this marriage',
  'TeamChapterForm.couple': 'only the client believes in this marriage',
  'PrivilegeForm.running': 'the example uses one more',
  'RoleForm.wear': 'the example puts on what is worn by then',
  'WishAwardForm.tenWishes': 'the example wishes once more',
};

/** Nodes that change by themselves: a demonstration that is played, and a hint that disappears. */
const PASSING = ['BattleEntityView', 'walkHintNode'];

const screenOf = ({ name }: Example) => name.split('.')[0]!;

/** Groups the examples. No screen comes twice in a group, since all screens of a group are open together. */
async function makeRounds(): Promise<[string, Example[]][]> {
  const rounds = new Map<string, Example[]>();
  const counts = new Map<string, number>();
  for (const example of await loadExamples()) {
    const { account, feature, name } = example;
    const screen = screenOf(example);
    if (!account || [feature, screen, name].some((key) => key in LEFT_OUT)) continue;
    const nth = (counts.get(screen) ?? 0) + 1;
    counts.set(screen, nth);
    const round = `as ${account}, state ${nth} of each screen`;
    rounds.set(round, [...(rounds.get(round) ?? []), example]);
  }
  return [...rounds];
}

/** Times of day, and the seconds online towards an award, which are told each minute. */
const CLOCKS = /\d+:\d\d(:\d\d)?|^\d+(?=\/(600|1800|3600)$)/g;

/** What is seen below a node: texts without clocks, pictures that do not move, figures, and disabled buttons. */
function linesIn(node: Node): string[] {
  if (!node.active || node.opacity === 0 || PASSING.some((name) => node.name.endsWith(name))) return [];
  const text = node.getComponent(Label)?.text ?? node.getComponent(RichText)?.text;
  const own = [
    text?.replace(CLOCKS, '…'),
    !node.getComponent(FrameAnimation) && node.getComponent(Sprite)?.frame?.name,
    node.getComponent(Skeleton)?.name,
    node.getComponent(Button)?.interactable === false && 'rests',
  ].filter(Boolean);
  return [...(own.length ? [`${node.name}: ${own.join(', ')}`] : []), ...node.children.flatMap(linesIn)];
}

type Screens = Record<string, string[]>;

/**
 * Some examples make the client believe in other counters and slots. The server believes in them too until the function
 * that this returns is called: it tells them on the new day.
 */
function makeTrue({ player }: Session): () => void {
  const values = Object.entries(roleServerData.getRoleBaseValues()).filter(
    ([id, value]) => value !== player.value(+id),
  );
  const [truth, slots] = [values.map(([id]) => [id, player.value(+id)]), { ...player.slots }];
  Object.assign(player.values, Object.fromEntries(values));
  Object.assign(player.slots, activityServerData.getAwardData());
  return () => {
    Object.assign(player.values, Object.fromEntries(truth));
    Object.assign(player.slots, slots);
  };
}

async function look(me: Session, examples: readonly Example[], seconds = 0): Promise<Screens> {
  for (const { show } of examples) await me.finish(show());
  const restore = makeTrue(me);
  await me.wait(1);
  const clock = device().clock as TestClock;
  const { frameMs } = clock;
  clock.frameMs = 1000;
  await me.wait(seconds);
  clock.frameMs = frameMs;
  await me.wait(1);
  restore();
  const shown = [...formMgr.allForms].filter(([path]) => formMgr.checkFormIsShowing(path));
  return Object.fromEntries(shown.map(([path, form]) => [path.split('/').at(-1)!, linesIn(form.node)]));
}

function without(lines: readonly string[] = [], others: readonly string[] = []): string[] {
  const left = [...others];
  return lines.filter((line) => !left.includes(line) || !left.splice(left.indexOf(line), 1));
}

function differences(lived: Screens, anew: Screens) {
  const all = Object.keys({ ...lived, ...anew }).map((screen) => ({
    screen,
    old: without(lived[screen], anew[screen]),
    missing: without(anew[screen], lived[screen]),
  }));
  return all.filter(({ old, missing }) => old.length + missing.length > 0);
}

test.each(await makeRounds())('%s', async (_round, examples) => {
  const account = examples[0]!.account!;
  const me = await openAt(EVE, account, endRoundToday);
  const lived = await look(me, examples, SECONDS_PAST_MIDNIGHT);
  const anew = await look(await reload(me, account, local.jsonData), examples);
  expect(differences(lived, anew)).toEqual([]);
  const opened = examples.map(screenOf).filter((screen) => screen.endsWith('Form'));
  expect(Object.keys(lived)).toEqual(expect.arrayContaining(opened));
});
