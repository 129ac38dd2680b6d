/*
 * Lays out the first page in three blocks: a picture with the progress bar, a grid of statistics
 * below it, and the award list on the right. The grid gets one slot for each entry of
 * `STATISTICS`, and its captions and icons are written here. The labels named `value` start blank.
 * `CollectTotalItem.draw` finds them by slot index and name, so the slots must keep the order of
 * the table.
 */
import { FONT, HEADING, LEFT, NOTE, onPicture, RIGHT, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { CollectPanel } from './CollectPanel';
import { CollectTotalItem } from './CollectTotalItem';
import { collectBar } from './look';
import { STATISTICS } from './statistics';

export default prefab(CollectTotalItem, {}, (ui) => [
  stage(ui, { size: [684, 236], color: '#3C78B4', at: [-308, 152] }, [
    ui.plain({ sprite: 'image/form/collect/open_book' }),
    text(ui, '收藏进度', { ...onPicture(FONT.body), at: [-272, -92] }),
    collectBar(ui.for(CollectPanel), 530, [49, -92]),
  ]),
  section(ui, { size: [684, 292], at: [-308, -124] }, [
    ui.slots(
      'statisticsNode',
      STATISTICS.length,
      { size: [300, 44], stepX: 340, stepY: 47, columns: 2, at: [0, 18] },
      (i) => {
        const [caption, icon] = STATISTICS[i]!;
        return [
          ui.plain({ sprite: `image/icon/${icon}`, size: [34, 34], at: [-133, 0] }),
          text(ui, caption, { ...LEFT, at: [-108, 0] }),
          text(ui, '', { ...HEADING, ...RIGHT, name: 'value', maxWidth: 110, at: [150, 0] }),
        ];
      },
    ),
    text(ui, '（收集卡册内任意收藏，得1点收藏经验）', { ...NOTE, at: [0, -122] }),
  ]),
  ui.scrollList('awardScrollViewNode', { size: [604, 544], at: [350, 2] }),
]);
