/*
 * Builds the expedition panel: a column of chapters at the left, and beside it the map with its
 * points above a section with the last boss and the drops.
 */
import { cells, FONT, heading, label, NOTE, onPicture, picture, plate, section, text } from '../../../components/kit';
import { Mask, prefab } from '../../../engine';
import { PANEL } from '../look';
import { buildingPlate, startLine } from './battleLook';
import { TRAIL } from './expeditionTrail';
import { GuildExpeditionItem } from './GuildExpeditionItem';

/**
 * 744 wide around 72, this part begins at -300. The column of chapters, 136 wide around -378, ends
 * at -310, which leaves a gap of 10.
 */
const MAIN = { width: 744, x: 72 };
/**
 * Ground and rim share this size. The mask is 10 smaller each way, 734 by 322, so the picture ends
 * 5 inside the rim, which is drawn after it.
 */
const MAP_SIZE = [MAIN.width, 332] as const;
/** From one chapter to the next. */
const CHAPTER_STEP = 143;
/** Where the list of chapters has room, a lock shows that more can be opened. */
const LOCK_Y = [1.5, 0.5, -0.5, -1.5].map((place) => place * CHAPTER_STEP);

/**
 * The list of chapters comes after the lock cards and is 4 × 143 = 572 high, so its cells cover
 * the cards behind them.
 */
export default prefab(GuildExpeditionItem, { size: PANEL }, (ui) => [
  ui.node('chapterGridNode', { at: [-378, 0] }, [
    ...LOCK_Y.map((y) =>
      ui.plain({ sprite: picture('section'), size: [130, 138], at: [0, y] }, [
        ui.plain({ sprite: picture('lock'), size: [36, 36], at: [0, 14] }),
        text(ui, '尚未开放', { ...NOTE, at: [0, -26] }),
      ]),
    ),
    ui.scrollList('chapterListNode', { size: [136, LOCK_Y.length * CHAPTER_STEP] }),
  ]),
  ui.plain({ sprite: { path: picture('ground'), color: '#1A474A' }, size: MAP_SIZE, at: [MAIN.x, 118] }, [
    ui.plain({ size: [MAP_SIZE[0] - 10, MAP_SIZE[1] - 10], with: [Mask] }, [
      ui.sprite('mapSprite'),
      ui.node('mapPointsNode', TRAIL),
    ]),
    ui.plain({ sprite: picture('ground_rim'), size: MAP_SIZE }),
    buildingPlate(ui, [-256, 130]),
    plate(ui, { size: [220, 38], at: [-36, 130] }, [
      label(ui, 'mapNameLabel', { ...onPicture(FONT.body), maxWidth: 196 }),
    ]),
  ]),
  section(ui, { size: [MAIN.width, 132], at: [MAIN.x, -122] }, [
    ui.plain({ scale: 0.6, sprite: 'image/form/guild/boss_lid', at: [-300, 0] }, [
      ui.sprite('bossHeadSprite', { size: [150, 150] }),
    ]),
    heading(ui, 'BOSS掉落产出', { width: 576, at: [64, 40] }),
    cells(ui, 'dropGridNode', 7, { at: [52, -18] }),
  ]),
  startLine(ui, MAIN),
]);
