/** The town's background in slices, and what else of it stands still. */
import { at, box, C, edge } from '../art/shapes';
import { nameBoard, townMap } from '../art/street';
import { nameBoardOf, STREET, TOWN_HOUSES, TOWNSPEOPLE, town } from '../tables/town';
import type { PictureSource } from './picture';

const { sceneMapId, width, height, sliceWidth, sliceHeight, nodeWidth, nodeHeight } = town;
const { gate, guild, market, marry, pets, tower, volcano, snowCastle } = TOWN_HOUSES;
const FOLDER = `image/town/${sceneMapId}`;
/** The scale of the picture that shows the whole town until the slices have loaded. */
const OVERVIEW = 1 / 8;

const between = (left: { x: number }, right: { x: number }) => (left.x + right.x) / 2;
const street = townMap({
  width,
  height,
  top: STREET.top,
  gate: gate.x,
  volcano: volcano.x,
  snowCastle: snowCastle.x,
  squares: TOWNSPEOPLE.map(({ x }) => x),
  gaps: [
    between(guild, market),
    between(market, marry),
    between(marry, pets),
    tower.x + 128,
    between(volcano, snowCastle) + 20,
  ],
});

/** The slices of the background. Only windows higher than the design show the first row and the last one. */
const slices = Array.from({ length: height / sliceHeight + 2 }, (_, row) =>
  Array.from(
    { length: width / sliceWidth },
    (_, column): PictureSource => ({
      path: `${FOLDER}/slices/${row}_${column + 1}`,
      size: [sliceWidth, sliceHeight],
      origin: [-column * sliceWidth, row * sliceHeight - height],
      svg: street,
    }),
  ),
).flat();

const nameBoards = TOWNSPEOPLE.map(
  ({ assetName, name }): PictureSource => ({
    path: `${FOLDER}/${nameBoardOf(assetName)}`,
    size: [88, 32],
    origin: [44, 16],
    svg: nameBoard(name),
  }),
);

const roadCell: PictureSource = {
  path: 'image/town/road/road_grid_0',
  size: [nodeWidth, nodeHeight],
  svg: box(1, 1, nodeWidth - 2, nodeHeight - 2, 4, C.mint, `${edge(1, C.rim)} fill-opacity=".5"`),
};

export const townPictures: PictureSource[] = [
  ...slices,
  { path: `${FOLDER}/miniMap`, size: [width * OVERVIEW, height * OVERVIEW], svg: at(0, 0, street, OVERVIEW) },
  ...nameBoards,
  roadCell,
];
