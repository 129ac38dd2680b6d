/*
 * Lays out the record of won stages: a cover with the star total on the left, and a captioned list
 * on the right. The list carries its own message for when there is nothing to show.
 */
import { COLOR, HEADING, onPicture, POPUP, panel, picture, plate, row, stage, text } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { chapterPicture } from './look';
import { PassMapDataForm } from './PassMapDataForm';

/**
 * Each caption with its x, counted from the centre of the plate. The rows of `PassMapDataListItem`
 * use matching positions, so both have to move together.
 */
const CAPTIONS = { 地图名称: -116, 星级: 96, 通关时间: 250 };
/**
 * Centre of the right column: the plate spans -186 to 470, next to the cover, which ends at -198.
 */
const X = 142;

export default prefab(PassMapDataForm, POPUP, (ui) =>
  panel(ui, { size: [1000, 620], at: [0, -16], title: '通关记录', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    stage(ui, { size: [272, 548], color: COLOR.rim, focus: [0, -60], at: [-334, -8] }, [
      ui.sprite('coverSprite', { size: [240, 240], at: [0, 138] }),
      row(ui, { gap: 6, at: [0, -16] }, [
        ui.plain({ sprite: picture('star_on'), size: [48, 48] }),
        ui.label('starsLabel', onPicture(34)),
      ]),
      ui.plain({ sprite: chapterPicture('cheer'), at: [0, -156] }),
    ]),
    plate(
      ui,
      { size: [656, 40], at: [X, 246] },
      Object.entries(CAPTIONS).map(([words, x]) => text(ui, words, { ...HEADING, color: COLOR.enamel, at: [x, 0] })),
    ),
    ui.scrollList('mapDataListNode', {
      size: [660, 504],
      at: [X, -30],
      with: [quiet('search', '这一章还没有通关记录')],
    }),
  ]),
);
