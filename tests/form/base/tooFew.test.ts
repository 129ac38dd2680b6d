/*
 * Opens five gallery examples as a player without props and checks that each grid cell with a
 * visible label in the SHORT color is drawn in grayscale too, so that color is not the only sign
 * of a shortage.
 */
import { expect, test } from 'vitest';
import { game, Label } from '../../../src/engine';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { SHORT } from '../../../src/form/base/propParts';
import { findExample, loadExamples } from '../../../src/gallery/examples';
import { openAs } from '../../play/openAs';

const examples = await loadExamples();

test.each(['ComposeForm.level', 'GoddessForm.refine', 'DemonicForm', 'EquipOpenSlotForm', 'ActivityForm.exchange'])(
  'who has none of what %s asks for sees it without telling red from white',
  async (name) => {
    const me = await openAs('demo', (player) => player.props.clear());
    await me.finish(findExample(examples, name).show());
    await me.wait(1);
    const isRed = ({ node, color }: Label) => node.activeInHierarchy && color === SHORT;
    const short = game.root.findComponents(PropGrid).filter(({ node }) => node.findComponents(Label).some(isRed));
    // Without any short cell the check below would pass on an empty list.
    expect(short).not.toEqual([]);
    expect(short.filter((cell) => !cell.getGirdGrayscale())).toEqual([]);
  },
);
