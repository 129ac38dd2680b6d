/*
 * Lays out the town editor: a masked window onto the town on top, the list of placed things below
 * it, and the fields of the chosen one at the side. The fields come from `PLACE_FIELDS`, so a new
 * field is added there.
 */
import { text } from '../../../components/kit';
import { Mask, prefab } from '../../../engine';
import { dock, editorPicture, fieldGrid, NOTE, tool, WINDOW } from '../kit';
import { PLACE_FIELDS, TownSceneForm } from './TownSceneForm';

/**
 * From back to front. The marker follows them in the tree, and each layer starts at the town's
 * lower left corner, from which the coordinates count.
 */
const LAYERS = ['slicesNode', 'skyNode', 'farNode', 'middleNode', 'buildNode', 'nearNode'] as const;

export default prefab(TownSceneForm, WINDOW, (ui) => [
  dock(ui, { size: [1560, 700], title: '场景配置', close: 'closeBtn' }, [
    // Cuts off the ground below the town, which only shows in windows that are higher than the design.
    ui.plain({ size: [1248, 240], at: [0, 180], with: [Mask] }, [
      ui.node('townNode', {}, [
        ...LAYERS.map((name) => ui.node(name, { anchor: [0, 0] })),
        ui.node('markNode', { sprite: editorPicture('row_on'), scale: 1.4, active: false }),
      ]),
    ]),
    text(ui, '拖动建筑或人物来摆放；隐藏的在保存后移出城镇。下次进入城镇时生效。', { ...NOTE, at: [0, 48] }),
    ui.scrollList('placedListNode', { size: [920, 340], at: [-164, -150] }),
    fieldGrid(ui, 'fieldsNode', PLACE_FIELDS, { width: 300, captionWidth: 88, at: [482, 16] }),
    tool(ui, 'saveBtn', { text: '保存', width: 120, at: [564, -220] }),
  ]),
]);
