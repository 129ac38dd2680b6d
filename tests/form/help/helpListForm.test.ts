import { expect, it } from 'vitest';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { formMgr } from '../../../src/core/formMgr';
import { HELP_POP_UP_TYPE } from '../../../src/define/constant';
import { HelpListForm } from '../../../src/form/help/HelpListForm';
import { HelpListItem } from '../../../src/form/help/HelpListItem';
import { openAs } from '../../play/openAs';

it('shows the rules of a topic, with a star only beside headings', async () => {
  await openAs('demo');
  const { CHALLENGE } = HELP_POP_UP_TYPE;
  analysesGameConfig.distHelpInfos = {
    [CHALLENGE]: Array.from({ length: 12 }, (_, i) => ({ titleName: i % 3 ? `rule ${i}` : '', desc: `text ${i}` })),
  };
  const form = (await formMgr.openForm(HelpListForm, CHALLENGE))!;
  const cells = form.node.findComponents(HelpListItem);
  expect(cells.map((cell) => [cell.descRichText!.text, cell.upGradeIconStarNode!.active])).toEqual(
    Array.from({ length: 12 }, (_, i) => [`text ${i}`, i % 3 > 0]),
  );
  formMgr.closeForm(HelpListForm);
  const empty = (await formMgr.openForm(HelpListForm, HELP_POP_UP_TYPE.LEVEL_UP))!;
  expect(empty.node.findComponents(HelpListItem)).toEqual([]);
});
