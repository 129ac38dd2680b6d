import { playTap } from '../../../components/base';
/** Opens the type picker for a field of a draft. The field has the same name in the picker's rows. */
import { formMgr } from '../../../core/formMgr';
import { type EDITOR_SELECT_ITEM_TYPE, FormPath } from '../../../define/client';

type Draft<Key extends string> = { modelID: string } & Record<NoInfer<Key>, number>;

function take<Key extends string>(draft: Draft<Key>, key: Key, value: number, redraw: () => unknown): void {
  Object.assign(draft, { [key]: value });
  playTap();
  redraw();
}

export function pickType<Key extends string>(
  kind: EDITOR_SELECT_ITEM_TYPE,
  draft: Draft<Key>,
  key: Key,
  redraw: () => unknown,
) {
  const onPick = (_cell: unknown, row: Record<Key, number>) => take(draft, key, row[key], redraw);
  return formMgr.openFormPath(FormPath.EDITOR_SELECT_ITEM_FORM, kind, draft.modelID, onPick, draft);
}

/** Picks several rows at once, for a field that combines the bits of all marked rows. */
export function pickTypes<Key extends string>(
  kind: EDITOR_SELECT_ITEM_TYPE,
  draft: Draft<Key>,
  key: Key,
  redraw: () => unknown,
) {
  const onPick = (rows: Record<Key, number>[]) =>
    take(
      draft,
      key,
      rows.reduce((bits, row) => bits | row[key], 0),
      redraw,
    );
  return formMgr.openFormPath(FormPath.EDITOR_SELECT_ITEM_FORM, kind, draft.modelID, onPick, draft);
}
