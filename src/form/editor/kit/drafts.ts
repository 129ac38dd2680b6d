/** Drafts: records that are being edited, and that are lost when their window closes before they are saved. */
import { ObjectUtil } from '../../../core/objectUtil';
import { baseTips } from '../../../dialog/messageBox';

interface Work {
  /** The draft as JSON, as it was when it was opened or last saved. */
  kept: string;
  /** The latest save, while it is running. Its result tells whether it has succeeded. */
  saving: Promise<boolean> | null;
}

const works = new WeakMap<object, Work>();

/** Marks a draft as unchanged: it was only just opened, or its present state is kept somewhere else. */
export function settle(draft: object): void {
  works.set(draft, { kept: JSON.stringify(draft), saving: null });
}

export const isUnsaved = (draft: object): boolean =>
  works.has(draft) && works.get(draft)!.kept !== JSON.stringify(draft);

/** The fields that were changed since the draft was opened or last saved, to be put into a newer record. */
export function changesOf<D extends object>(draft: D): Partial<D> {
  const kept = JSON.parse(works.get(draft)?.kept ?? '{}');
  const isChanged = ([key, value]: [string, unknown]) => JSON.stringify(value) !== JSON.stringify(kept[key]);
  return Object.fromEntries(Object.entries(draft).filter(isChanged)) as Partial<D>;
}

/** Puts values into the draft that another window has saved. Other changes of the draft stay unsaved. */
export function takeOver<D extends object>(draft: D, saved: Partial<D>): void {
  Object.assign(draft, saved);
  const work = works.get(draft);
  if (work) work.kept = JSON.stringify({ ...JSON.parse(work.kept), ...saved });
}

/**
 * Puts a newer record under the draft: only what was changed in the draft stays, and stays unsaved. What is equal isn't
 * replaced, since the screen may be showing a part of it.
 */
export function catchUp<D extends object>(draft: D, stored: D): void {
  const mine = changesOf(draft);
  const isNews = ([key, value]: [string, unknown]) =>
    !(key in mine) && !ObjectUtil.isEqual(value, draft[key as keyof D]);
  takeOver(draft, Object.fromEntries(Object.entries(stored).filter(isNews)) as Partial<D>);
}

/** Runs a save of the draft. All saves go through here. Changes that are made during the save stay unsaved. */
export async function track(draft: object, send: () => Promise<boolean>): Promise<boolean> {
  const work = works.get(draft);
  if (!work) return send();
  const state = JSON.stringify(draft);
  const saving = send();
  work.saving = saving;
  try {
    const isSaved = await saving;
    if (isSaved) work.kept = state;
    return isSaved;
  } finally {
    if (work.saving === saving) work.saving = null;
  }
}

/**
 * Whether drafts may be lost; asks the user if they have unsaved changes. Running saves are awaited first, and if one
 * fails, the drafts stay.
 */
export async function mayDrop(...drafts: object[]): Promise<boolean> {
  const saves = await Promise.all(drafts.map((draft) => works.get(draft)?.saving));
  if (saves.includes(false)) return false;
  return (
    !drafts.some(isUnsaved) ||
    (await baseTips.ask('修改还没有保存，离开后不会保留，是否离开？', { kind: 'danger' })) === true
  );
}
