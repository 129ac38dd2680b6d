/*
 * Checks that the log pop-up lists what is in the shared arrLogList, from the oldest line on.
 */
import { expect, it } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { arrLogList } from '../../../src/core/gameLog';
import { LogForm } from '../../../src/form/tips/LogForm';
import { LogListItem } from '../../../src/form/tips/LogListItem';
import { openLoggedOut } from '../../play/openAs';

it('shows what the client has logged until then', async () => {
  await openLoggedOut();
  arrLogList.push(...Array.from({ length: 45 }, (_, i) => `line ${i}`));
  const form = (await formMgr.openForm(LogForm))!;
  const lines = form.node.findComponents(LogListItem).map((cell) => cell.logLabel.text);
  expect(lines).toEqual(Array.from({ length: 20 }, (_, i) => `line ${i}`));
});
