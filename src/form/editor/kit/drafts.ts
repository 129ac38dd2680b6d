/** What is edited until it is saved, and lost when its window closes before that. */
import { baseTips } from '../../tips/messageBox';

interface Work {
  /** The draft as it was kept last. */
  kept: string;
  /** Its latest save, while that is under way. Gives whether the hall has taken it. */
  saving: Promise<boolean> | null;
}

const works = new WeakMap<object, Work>();

/** As it is now, the draft can be dropped: it was only just opened, or somebody else keeps it. */
export const settle = (draft: object): void => void works.set(draft, { kept: JSON.stringify(draft), saving: null });

export const isUnsaved = (draft: object): boolean =>
  works.has(draft) && works.get(draft)!.kept !== JSON.stringify(draft);

/** What was changed since the draft was kept last. Goes on top of a newer record. */
export function changesOf<D extends object>(draft: D): Partial<D> {
  const kept = JSON.parse(works.get(draft)?.kept ?? '{}');
  const isChanged = ([key, value]: [string, unknown]) => JSON.stringify(value) !== JSON.stringify(kept[key]);
  return Object.fromEntries(Object.entries(draft).filter(isChanged)) as Partial<D>;
}

/** Somebody else has saved this much of the draft. What else was changed in it stays to be saved. */
export function takeOver<D extends object>(draft: D, saved: Partial<D>): void {
  Object.assign(draft, saved);
  const work = works.get(draft);
  if (work) work.kept = JSON.stringify({ ...JSON.parse(work.kept), ...saved });
}

/** Every save of a draft goes through here. Later edits stay to be saved. */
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

/** Whether drafts may go. A save that is under way decides first: its failure is told, and the drafts stay. */
export async function mayDrop(...drafts: object[]): Promise<boolean> {
  const saves = await Promise.all(drafts.map((draft) => works.get(draft)?.saving));
  if (saves.includes(false)) return false;
  return (
    !drafts.some(isUnsaved) ||
    (await baseTips.ask('修改还没有保存，离开后不会保留，是否离开？', { kind: 'danger' })) === true
  );
}
