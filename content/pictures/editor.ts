/** The flat frames of the developers' screens, under "image/form/editor/". */
import { box, C, edge, line } from '../art/shapes';
import { onPage, type PictureSource } from './picture';

const SIDE = 32;

/** Its outline lies inside its size, so that controls stand exactly as far apart as they are placed. */
const frame = (name: string, face: string, border: string, { radius = 8, width = 2 } = {}): PictureSource => ({
  path: `image/form/editor/${name}`,
  size: [SIDE, SIDE],
  border: 12,
  svg: box(width / 2, width / 2, SIDE - width, SIDE - width, radius, face, edge(width, border)),
});

export const editorPictures = onPage('editor', [
  frame('dock', C.enamel, C.ink, { radius: 0 }),
  frame('bar', C.rimDark, C.rimDark, { radius: 0 }),
  frame('strip', C.dough, C.dough, { radius: 0 }),
  frame('tool_plain', C.rim, C.rimDark),
  frame('tool_quiet', C.enamel, C.muted),
  frame('tool_danger', C.enamel, C.chilli),
  frame('box', '#FFFFFF', '#B98F5E'),
  frame('row', C.dough, C.crust, { width: 1.5 }),
  frame('row_on', C.yolk, C.ink),
  { path: 'image/form/editor/in_use', size: [10, 10], svg: box(0, 0, 10, 10, 5, C.rim) },
  { path: 'image/form/editor/arrow', size: [16, 12], svg: line('M3,3 L8,9 L13,3', 2.5, C.muted) },
  { path: 'image/form/editor/cross', size: [20, 20], svg: line('M4,4 L16,16 M16,4 L4,16', 3, C.enamel) },
]);
