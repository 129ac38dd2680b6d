/** Runs in the browser: the steps that the bench times in the compose house. Each ends with the frame that shows it. */
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import type { ComposeForm } from '../../src/form/compose/ComposeForm';
import { rest } from './bagInPage';

export { push, stock } from './bagInPage';

let house: ComposeForm | null = null;

export async function close(): Promise<void> {
  formMgr.closeFormPath(FormPath.COMPOSE_FORM);
  await rest(1);
}

export async function open(tab: number): Promise<void> {
  house = await formMgr.openFormPath(FormPath.COMPOSE_FORM, tab);
  await rest(1);
}

export async function turnTo(tab: number): Promise<void> {
  await house!.updateSelectMenu(tab);
  await rest(1);
}
