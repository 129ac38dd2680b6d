/*
 * Lays out the dialog for renaming the role, built on the shared item dialog.
 */
import { button, editBox, FONT, HEADING, POPUP, row, text } from '../../components/kit';
import { prefab } from '../../engine';
import { ChangeNameForm } from './ChangeNameForm';
import { itemDialog } from './item/dialogLook';

/**
 * The row given as `input` holds the caption, the name box and the button for a random name.
 * `roleNameEditBox` and `randomBtn` are names to keep in step with `ChangeNameForm`.
 */
export default prefab(ChangeNameForm, POPUP, (ui) =>
  itemDialog(ui, {
    scene: 'signboard',
    title: '修改角色名',
    cell: [0, 62],
    input: row(ui, { gap: 10 }, [
      text(ui, '角色名', HEADING),
      editBox(ui, 'roleNameEditBox', { width: 270, fontSize: FONT.body, placeholder: '输入新的角色名' }),
      button(ui, 'randomBtn', { text: '随机', kind: 'secondary', look: 's', width: 90 }),
    ]),
  }),
);
