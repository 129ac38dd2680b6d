import { expect, test } from 'vitest';
import type { Player } from '../../sandbox/Player';
import { Button, EditBox, game, input, type Node, ScrollView, Sprite } from '../../src/engine';
import { device } from '../../src/engine/headless';
import { loadExamples } from '../../src/gallery/examples';
import { faint } from '../play/contrast';
import { forgeLooks } from '../play/forged';
import { cutOff, spilling, tooSmall, touching } from '../play/legible';
import { lengthenTables } from '../play/longTexts';
import { nameOddly, rawNames } from '../play/oddNames';
import { openAs, openLoggedOut } from '../play/openAs';

const examples = await loadExamples();

/** Names of detailed pictures that are shown so small that most of their details get lost. */
const crumbled = () =>
  game.root
    .findComponents(Sprite)
    .filter(({ node, kind }) => node.activeInHierarchy && kind === 'plain')
    .filter(({ node, frame }) => frame && frame.height > Math.max(100, 3 * node.height * Math.abs(node.worldMatrix.d)))
    .map(({ frame }) => frame!.name);

const isScrolled = (node: Node | null): boolean =>
  !!node && (!!node.getComponent(ScrollView) || isScrolled(node.parent));

/**
 * What a phone's camera spoils: buttons that it covers, unless the player can scroll them away from it, and texts that
 * touch each other since both edges have moved inwards.
 */
function spoiltByCamera(): string[] {
  const { input } = device();
  input.resize(1600, 720, 178);
  const isCovered = ({ node }: Button) => {
    const fromMiddle = Math.abs(node.seenMiddle.x - 800);
    return node.activeInHierarchy && fromMiddle > 711 && fromMiddle < 800 && !isScrolled(node);
  };
  const covered = game.root
    .findComponents(Button)
    .filter(isCovered)
    .map(({ node }) => node.name);
  const spoilt = [...covered, ...touching()];
  input.resize(1600, 720);
  return spoilt;
}

const closes = ({ node }: Button) => node.findComponents(Sprite).some(({ frame }) => frame?.name === 'close');

/** Pairs of buttons so close together that a thumb may hit the wrong one. A close button needs the most room. */
function crowded(): string[] {
  const buttons = game.root
    .findComponents(Button)
    .filter(({ node }) => node.activeInHierarchy && input.hit(node.seenMiddle) === node);
  const roomFor = (one: Button, other: Button) => (closes(one) || closes(other) ? 70 : 56);
  const isCrowded = (one: Button, other: Button) => {
    const [from, to] = [one.node.seenMiddle, other.node.seenMiddle];
    return Math.hypot(to.x - from.x, to.y - from.y) < roomFor(one, other);
  };
  return buttons.flatMap((one, i) =>
    buttons
      .slice(i + 1)
      .filter((other) => isCrowded(one, other))
      .map((other) => `${one.node.name} and ${other.node.name} are less than ${roomFor(one, other)} apart`),
  );
}

/** What the boxes ask for that take only digits but open the whole keyboard. An account may also be a name. */
const withAllKeys = () =>
  game.root
    .findComponents(EditBox)
    .filter(({ node, inputMode, autocomplete }) => node.activeInHierarchy && !inputMode && autocomplete !== 'username')
    .map(({ text, placeholder }) => text || placeholder)
    .filter((words) => /^\d+$|数量|数字|等级|价钱|金币|手机|验证码|游戏ID/.test(words));

/** Each finds what disturbs a player who has the screen in his hand. */
const ON_PHONES = { crowded, crumbled, withAllKeys, tooSmall, touching, cutOff, spilling, faint };

function findOnPhones(): Record<string, string[]> {
  const found = Object.entries(ON_PHONES).map(([name, find]) => [name, find()] as const);
  return Object.fromEntries(found.filter(([, list]) => list.length > 0));
}

test('no two examples have one name', () => {
  const names = examples.map(({ name }) => name);
  expect(names.filter((name, i) => names.indexOf(name) !== i)).toEqual([]);
});

lengthenTables();

function amongOddPlayers(player: Player): void {
  nameOddly(player);
  forgeLooks(player);
}

for (const { feature, name, account, show } of examples) {
  test(`${feature}: ${name} shows itself without a fault, fit for a phone, and no name as another player wrote it`, async () => {
    const me = await (account ? openAs(account, amongOddPlayers) : openLoggedOut());
    await me.finish(show());
    await me.wait(1);
    expect({ faults: me.faults(), rawNames: rawNames(me.texts()) }).toEqual({ faults: [], rawNames: [] });
    expect([...me.screens(), ...me.texts()]).not.toEqual([]);
    // The editor is for large screens, and shows whole maps at a glance.
    if (feature !== 'editor') expect(findOnPhones()).toEqual({});
    expect(spoiltByCamera()).toEqual([]);
  });
}
