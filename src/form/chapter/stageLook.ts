/** The shared look of the screens that start a stage. */
import {
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  niche,
  type Pair,
  picture,
  plate,
  RIGHT,
  section,
} from '../../components/kit';
import { type ComponentClass, type Entry, prefab, type Ui } from '../../engine';
import { BossItem } from './BossItem';
import { chapterPicture } from './look';
import { StageScreen } from './StageScreen';

/** A bar with a height of 64: what the stage costs, how much vitality the player has, and a button to get more. */
export function vitalityCost<C extends Pick<StageScreen, 'costVitalityLabel' | 'addVitalityBtn'>>(
  own: Ui<C>,
  { width, at }: { width: number; at: Pair },
): Entry {
  const ui = own.for(StageScreen);
  const [left, right] = [-width / 2, width / 2];
  return section(ui, { size: [width, 64], at }, [
    ui.plain({ sprite: chapterPicture('vitality'), at: [left + 38, 1] }),
    label(ui, 'costVitalityText', { ...LEFT, text: '通关消耗体力', bold: true, at: [left + 70, 0] }),
    label(ui, 'costVitalityLabel', {
      ...HEADING,
      ...RIGHT,
      fontSize: FONT.name,
      maxWidth: width - 250,
      at: [right - 64, 0],
    }),
    ui.button('addVitalityBtn', { sprite: chapterPicture('more'), at: [right - 34, 0] }),
  ]);
}

/** The x of the first, second and third place. The winner stands in the middle. */
const PLACE_X = [0, -131, 131];

/**
 * A shelf of 416 x 524 for the week's three fastest players. `places` makes the node that holds their places; `note` is
 * on a plate below.
 */
export const podium = <C>(ui: Ui<C>, at: Pair, places: (children: Entry[]) => Entry, note: readonly Entry[]) =>
  niche(ui, { size: [416, 524], at }, [
    ui.plain({ sprite: picture('rays'), size: [400, 400], at: [0, 56] }),
    ui.plain({ sprite: chapterPicture('shelf'), size: [408, 186], at: [0, -165] }),
    places(PLACE_X.map((x) => ui.plain({ at: [x, 20] }))),
    plate(ui, { size: [390, 62], at: [0, -217] }, note),
  ]);

/** A cell of 132 x 140 with a boss's head and his name. */
export const bossItemPrefab = <C extends BossItem>(type: ComponentClass<C>, more: (ui: Ui<C>) => Entry[]) =>
  prefab(type, { size: [132, 140], sprite: picture('section_light'), blocker: true }, (own) => {
    const ui = own.for<BossItem>(BossItem);
    return [
      ui.sprite('iconSprite', { size: [90, 90], at: [0, 18] }),
      plate(ui, { size: [116, 30], at: [0, -46] }, [
        label(ui, 'nameLabel', { bold: true, color: COLOR.enamel, maxWidth: 104 }),
      ]),
      ui.node('selectNode', { sprite: chapterPicture('chosen'), size: [134, 142] }),
      ...more(own),
    ];
  });
