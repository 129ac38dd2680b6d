import { LEFT, label, type Pair, RIGHT } from '../../components/kit';
import type { Bound, Entry, Label, Node, Ui } from '../../engine';
import { CARD_SIZE } from '../base/cardParts';

export const goddessPicture = (name: string | number) => `image/form/goddess/${name}`;

/** The size of a panel in the goddess's screen. */
export const ROOM: Pair = [1104, 540];

/** The nine cells of the team, 364 x 226 in all. */
export const teamSlots = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair): Entry =>
  ui.slots(name, 9, { size: CARD_SIZE, columns: 3, stepX: 123, stepY: 77, at });

type Line = 1 | 2;
export type TaskLines = Record<`taskScriptNode${Line}`, Node | null> &
  Record<`task${'Desc' | 'Progress'}Label${Line}`, Label | null>;

/** Two lines for a skill's tasks, each with its progress at the right end. */
export function taskLines<C extends TaskLines>(
  own: Ui<C>,
  { width, fontSize, at: [x, y] }: { width: number; fontSize: number; at: Pair },
): Entry[] {
  const ui = own as unknown as Ui<TaskLines>;
  return ([1, 2] as const).map((line) =>
    ui.node(`taskScriptNode${line}`, { at: [x, y - (line - 1) * fontSize * 1.4] }, [
      label(ui, `taskDescLabel${line}`, { ...LEFT, fontSize, maxWidth: width - fontSize * 4.5, at: [-width / 2, 0] }),
      label(ui, `taskProgressLabel${line}`, { ...RIGHT, fontSize, bold: true, at: [width / 2, 0] }),
    ]),
  );
}
