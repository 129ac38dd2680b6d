/** Runs in the browser: what the bench times of the compose house. Each step ends with the frame that shows it. */
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/constant';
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
