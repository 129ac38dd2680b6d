/*
 * Gives the help form five made-up rules to see how it gathers them on cards, then opens a topic
 * that has none.
 */
import { expect, it } from 'vitest';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { formMgr } from '../../../src/core/formMgr';
import { HELP_POP_UP_TYPE } from '../../../src/define/client';
import { HelpListForm } from '../../../src/form/help/HelpListForm';
import { HelpListItem } from '../../../src/form/help/HelpListItem';
import { openAs } from '../../play/openAs';

it('shows the rules of a topic on a card each; one without a heading goes on with the rule above it', async () => {
  await openAs('demo');
  const { CHALLENGE } = HELP_POP_UP_TYPE;
  // The first rule has no heading and none above it, so it gets a card of its own without the
  // star. Rules 2 and 3 join "one", and "two" starts the third card.
  analysesGameConfig.distHelpInfos = {
    [CHALLENGE]: ['', 'one', '', '', 'two'].map((titleName, i) => ({ titleName, desc: `text ${i}` })),
  };
  const shown = (form: HelpListForm) =>
    form.node
      .findComponents(HelpListItem)
      .map(({ titleLabel, descRichText, upGradeIconStarNode }) => [
        ...[titleLabel.text, descRichText.text, upGradeIconStarNode.active],
      ]);
  // Twice, for the rules themselves stay as they are.
  for (const _ of [1, 2]) {
    expect(shown((await formMgr.openForm(HelpListForm, CHALLENGE))!)).toEqual([
      ['', 'text 0', false],
      ['one', 'text 1\ntext 2\ntext 3', true],
      ['two', 'text 4', true],
    ]);
    formMgr.closeForm(HelpListForm);
  }
  // The table set above holds only the other topic, so this form opens without cards.
  expect(shown((await formMgr.openForm(HelpListForm, HELP_POP_UP_TYPE.LEVEL_UP))!)).toEqual([]);
});
