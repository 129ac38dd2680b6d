/*
 * Builds the grid that `DrawCallsPage` measures, and the label for its result. Remainders of a
 * cell's index choose its pictures and texts, so each build gives the same scene.
 */
import { COLOR, label, onPicture, PAGE, picture, text } from '../components/kit';
import { CacheMode, type Entry, prefab } from '../engine';
import { DrawCallsPage } from './DrawCallsPage';

const NAMES = ['小笼包', '铁锅', '辣椒酱', '八角', '糖醋鱼', '葱花', '老灶头'];
/**
 * The step of 7 shares no factor with the 11 names, so eleven cells in a row show all of them: 0,
 * 7, 3, 10 and so on.
 */
const PROPS = ['fire', 'coin', 'gem', 'chest', 'sauce', 'garlic', 'anise', 'chilli', 'clover', 'gift', 'book'];
const COLUMNS = 20;
const CELLS = 200;

/**
 * 200 cells of five nodes each: three pictures that many cells share, a text that differs in every cell, and a text of
 * cached characters.
 */
export default prefab(DrawCallsPage, PAGE, (ui) => {
  const cell = (_: unknown, i: number): Entry => {
    // Fills row by row: cell 27 is in column 7 of row 1, at x -198 and y 195.
    const at = [-751 + (i % COLUMNS) * 79, 258 - Math.floor(i / COLUMNS) * 63] as const;
    return ui.plain({ sprite: picture(`grade_${i % 3}`), size: [76, 60], at }, [
      ui.plain({ sprite: `image/icon/${PROPS[(i * 7) % PROPS.length]}`, scale: 0.7, at: [-8, 8] }),
      ui.plain({ sprite: `image/form/role/rand_attr_${i % 8}`, scale: 0.5, at: [24, 14] }),
      text(ui, `${NAMES[i % NAMES.length]}${i}`, { ...onPicture(13), at: [0, -18] }),
      text(ui, String((i * 37) % 100), { ...onPicture(13), cacheMode: CacheMode.CHAR, at: [24, -4] }),
    ]);
  };
  return [
    ui.node('cellsNode', {}, Array.from({ length: CELLS }, cell)),
    label(ui, 'resultLabel', { fontSize: 22, bold: true, color: COLOR.enamel, at: [0, 326] }),
  ];
});
