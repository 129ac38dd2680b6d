import { BinderForm, onTap } from '../components/base';
import {
  type AssetKinds,
  assets,
  Button,
  FrameAnimation,
  instantiate,
  Node,
  platform,
  register,
  Skeleton,
} from '../engine';

export const MOTIONS = ['IDLE1', 'WALK1', 'RUN1', 'ATTACK1', 'DIE1'];

const EQUIPS = 'spine/equips';
const WEAPON = /0x141/;

interface Row {
  /** The height at which the figures' feet stand. */
  y: number;
  height: number;
  folders: string[];
  /** Shows only these of the folders' figures, if they are too many for one row. `to` is not included. */
  part?: [from: number, to?: number];
  scale?: number;
}
const CARDS = ['spine/cards'];
const ENEMIES = ['spine/enemies'];
const FIGHTERS: Row[] = [
  { y: 196, height: 126, folders: CARDS, part: [0, 12] },
  { y: 58, height: 126, folders: CARDS, part: [12] },
  { y: -108, height: 154, folders: ENEMIES, part: [0, 14] },
  { y: -328, height: 208, folders: ENEMIES, part: [14] },
];
const THINGS: Row[] = [
  { y: 130, height: 192, folders: [EQUIPS], scale: 0.8 },
  { y: -24, height: 142, folders: ['spine/specials', 'spine/grids'] },
  { y: -194, height: 158, folders: ['spine/skills'], scale: 0.5 },
  {
    y: -316,
    height: 110,
    folders: ['animation/fires', 'animation/bullets', 'animation/specials', 'animation/enemies'],
  },
];
const TOWN: Row[] = [
  { y: -10, height: 330, folders: ['spine/scenes'], scale: 0.9 },
  { y: -250, height: 218, folders: [EQUIPS] },
  { y: -336, height: 56, folders: ['spine/star'] },
];
export const ROWS = { town: TOWN, things: THINGS }[platform.query.rows ?? ''] ?? FIGHTERS;

/**
 * Shows all food and mice with one of their animations: `?page=CastPage&show=ATTACK1&at=0.5`. `show` is the animation's
 * name, `at` stops it at a point from 0 (start) to 1 (end). `rows=things` and `rows=town` show other figures.
 */
export class CastPage extends BinderForm {
  castNode!: Node;
  motionsNode!: Node;
  anyBtn!: Button;

  override async onLoad(): Promise<void> {
    this.motionsNode.findComponents(Button).forEach((button, i) => {
      onTap(button, () => this.play(MOTIONS[i]!));
    });
    await Promise.all(ROWS.map((row) => this.fill(row)));
    this.play(platform.query.show ?? MOTIONS[0]!);
  }

  private async fill({ y, folders, part = [0], scale = 1 }: Row): Promise<void> {
    const figures = (await Promise.all(folders.map(figuresIn))).flat().slice(...part);
    figures.forEach((figure, i) => {
      figure.setPosition(-720 + ((i + 0.5) * 1440) / figures.length, y);
      figure.setScale(scale, scale);
      this.castNode.addChild(figure);
    });
  }

  /** Plays the animation on all figures. Figures without it play their first one. */
  private play(name: string): void {
    const moment = Number(platform.query.at ?? Number.NaN);
    for (const skeleton of this.castNode.findComponents(Skeleton)) {
      if (!skeleton.play(name, true)) skeleton.play(skeleton.names[0]!, true);
      if (Number.isNaN(moment)) continue;
      skeleton.onAnimate(moment * skeleton.find(skeleton.playing!)!.duration);
      skeleton.paused = true;
    }
    for (const animation of this.castNode.findComponents(FrameAnimation)) animation.play();
  }
}
register('CastPage', CastPage);

async function figuresIn(folder: string): Promise<Node[]> {
  if (folder.startsWith('animation'))
    return (await assets.loadDir(folder, 'prefab')).map((prefab) => instantiate(prefab));
  const skeletons = await assets.loadDir(folder, 'skeleton');
  return folder === EQUIPS ? players(skeletons) : skeletons.map(standing);
}

type Figure = AssetKinds['skeleton'];

/** Players' figures: one for each costume, each with another weapon in its hands. */
function players(equips: Figure[]): Node[] {
  const weapons = equips.filter(({ path }) => WEAPON.test(path));
  const costumes = equips.filter(({ path }) => !WEAPON.test(path)).map(standing);
  weapons.forEach((weapon, i) => {
    costumes[i]?.addChild(standing(weapon));
  });
  return costumes;
}

function standing(data: Figure): Node {
  const node = new Node(data.path);
  node.addComponent(Skeleton).data = data;
  return node;
}
