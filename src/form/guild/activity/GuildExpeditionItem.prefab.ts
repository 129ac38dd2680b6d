import { cells, FONT, heading, label, NOTE, onPicture, picture, plate, section, text } from '../../../components/kit';
import { Mask, prefab } from '../../../engine';
import { PANEL } from '../look';
import { buildingPlate, startLine } from './battleLook';
import { TRAIL } from './expeditionTrail';
import { GuildExpeditionItem } from './GuildExpeditionItem';

const MAIN = { width: 744, x: 72 };
const MAP_SIZE = [MAIN.width, 332] as const;

export default prefab(GuildExpeditionItem, { size: PANEL }, (ui) => [
  ui.slots(
    'chapterGridNode',
    4,
    { columns: 1, size: [130, 138], stepY: 143, sprite: picture('section'), at: [-378, 0] },
    () => [
      ui.plain({ sprite: picture('lock'), size: [36, 36], at: [0, 14] }),
      text(ui, '尚未开放', { ...NOTE, at: [0, -26] }),
    ],
  ),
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
