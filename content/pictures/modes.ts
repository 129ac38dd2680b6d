/** The side modes: trial ruins, sea god, magic tower, floating islands, volcano and snow castle. */
import { CHAPTER_ID, DIST_CURRENCY_PROP, MAP_TYPE } from '../../src/define';
import { icon } from '../art/icons';
import * as art from '../art/modes';
import { box, C, dot, edge, flame } from '../art/shapes';
import { THINGS } from '../cast';
import { MODE_PROPS, type ModeProp } from '../tables/modeProps';
import { TRAILS } from '../tables/volcano';
import { mark } from './marks';
import type { PictureSource } from './picture';

/**
 * Collects the pictures of the side modes and gives the drawings from the art module their paths
 * and sizes. Screen pieces pass through form, and the two signs of a map type through points; both
 * end in mark, so the drawings lie around their middle. A ticket icon is found by its name in
 * MODE_PROPS, which gives the prop id, and is then listed under one or more ids.
 */
const form = (name: string, size: [number, number], svg: string) => mark(`image/form/${name}`, size, svg);

/** The numbers under which a ticket has its icon: its own, and that of the counter if the role keeps it as one. */
const iconKeys = (propID: string) => [propID, DIST_CURRENCY_PROP[propID]?.baseId ?? []].flat();

/**
 * Both signs share the colour of the map type: the index point carries its own sign, the end point
 * the rank icon. The paths stay in the volcano folder for the snow castle too.
 */
const points = (mapType: MAP_TYPE, colour: string, sign: string) => [
  mark(`texture/form/volcano/map_type_${mapType}_index`, [88, 88], art.point(colour, sign)),
  mark(`texture/form/volcano/map_type_${mapType}_end`, [88, 88], art.point(colour, icon('rank'))),
];

/**
 * The volcano and the castle are drawn from the trails in the tables, so a change to a trail also
 * changes its ground. Islets are numbered from 1. A ticket with a baseId yields two entries with
 * the same drawing, which is why its icons are flattened into the list.
 */
export const modePictures: PictureSource[] = [
  mark('image/form/modes/chosen', [64, 64], box(-29, -29, 58, 58, 14, 'none', edge(6, C.yolk)), { border: 22 }),
  form('trial/ruins', [330, 510], art.ruins()),
  form('trial/tablet', [236, 150], art.tablet()),
  form('sea/mirror', [366, 510], art.mirror()),
  form('sea/shell', [190, 230], art.shell()),
  form('sea/armoury', [230, 502], art.armoury()),
  ...Object.entries(art.TOWER).map(([name, svg]) => form(`magic/tower_pic_tower_${name}`, [500, 140], svg)),
  ...Object.entries(art.TRIMMINGS).map(([name, svg]) => form(`magic/${name}`, [250, 56], svg)),
  form('magic/balcony', [476, 20], art.balcony()),
  form('magic/keeper', [226, 290], art.keeper()),
  form('magic/spire', [226, 502], art.spire()),
  form('fusion/islands', [750, 510], art.islands()),
  ...art.ISLETS.map((svg, i) => form(`fusion/islet_${i + 1}`, [84, 84], svg)),
  form('fusion/cloud', [230, 110], art.cloud(0, 24, 1.7)),
  form('fusion/arrow', [78, 62], art.arrow()),
  form('volcano/volcano', [750, 510], art.volcano(TRAILS[CHAPTER_ID.SNOW_VOLCANO])),
  form('volcano/castle', [750, 510], art.castle(TRAILS[CHAPTER_ID.SNOW_CASTLE])),
  form('volcano/chosen', [128, 128], dot(0, 0, 60, C.yolk, edge())),
  ...points(MAP_TYPE.VOLCANO, C.chilli, `<g ${edge()}>${flame(0, 0, 1.2)}</g>`),
  ...points(MAP_TYPE.SNOW, C.porcelain, icon('gem', 0.8)),
  ...Object.entries(art.MODE_ICONS).flatMap(([name, svg]) =>
    iconKeys(MODE_PROPS[name as ModeProp].propID).map((key) => mark(`image/props/${key}`, [56, 56], svg)),
  ),
  mark(`image/props/${THINGS.javelin.modelID}`, [56, 56], art.javelin()),
];
