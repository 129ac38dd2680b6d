/**
 * Which pictures share a file, by what is seen together: a screen fetches whole files, and each file costs a request.
 * Pictures that no row names share one with the other small ones of their feature. Large ones stand alone.
 */
import { MOUSE_IDS } from '../cast';
import { PROPS } from '../tables/propIDs';
import type { PictureSource } from './picture';

/**
 * "drawing" keeps edges and flat colours as they are. "photo" is up to a third smaller, and looks the same on a phone.
 * Pictures that are stretched may show its smears.
 */
export type Look = 'drawing' | 'photo';

const idsOf = (table: Record<string, string>) => Object.values(table).join('|');

/** The first row that fits counts. */
// biome-ignore format: a row for each file
const TOGETHER: [file: string, pictures: RegExp, look?: Look][] = [
  ['login', /form\/welcome\/(?!logo|background|update)|form\/pages\/(watch|veil)$/, 'photo'],
  // What the login form and messages are made of, and nearly every other screen too.
  ['frames', /base\/(panel|ribbon|close|section|mask|ground|plate|button|edit_box|check|feature|lamp|progress|divider|scroll_bar|white|plus|more_below|toast|turntable)/],
  ['frames', /image\/icon\/(fire|cat|task|key|friend|gift)$|message\/(sign|warning)$/],
  ['cells', /form\/(base\/(cell|grade|bind|taste|equip|missing|odds|kong|lock)|prop\/|card\/)|image\/star\//, 'photo'],
  ['draw', /form\/base\/0x/],
  ['kit', /image\/icon\/|form\/base\//],

  ['foods', /image\/card\/0x11/, 'photo'],
  ['mice', /image\/card\//, 'photo'],
  ['gems', /props\/0x148/],
  // Currencies have numbers. The last one is the guild's.
  ['goods', new RegExp(`props/(${idsOf(PROPS)}|\\d+|0x000000b9)$`)],
  ['foodItems', /props\/0x11|image\/train\//, 'photo'],
  ['mouseItems', new RegExp(`(${idsOf(MOUSE_IDS)})$`), 'photo'],
  ['talents', /props\/0x1233/],
  ['gear', /props\/0x1[45]|image\/title\//],
  ['recipes', /props\/0x(12b|126000[2-4])/],
  ['tickets', /props\/0x(1280|13120|123101)/],

  ['hud', /form\/battle\/(slot|role_cell|gem_cell|wave_marker|o\w+_mark|drop_|star_|map_grid|mask|wu)/, 'photo'],
  ['hud', /texture\/form\/battle\//, 'photo'],
  ['shots', /image\/(bullets|fires|move|grid)\/|form\/battle\/(tray|time_progress|boss_fill)$/],
  ['flying', /image\/(cards|enemies|specials)\//, 'photo'],
  ['result', /form\/result\/(?!new_level|platter)/, 'photo'],

  ['chapter', /form\/chapter\/(?!signpost|cover|cheer)/, 'photo'],
  ['prizes', /form\/moment\/(card_\d|name|dusk)$/],
  ['moment', /form\/moment\//, 'photo'],
  ['activity', /form\/activity\/(barter|breakfast|feast|firewood|laurels|opening)$/, 'photo'],
];

/** In design units. Pages with longer sides would be half empty. */
const LONG = 400;
/** In square design units. Most screens show only one of these. */
const LARGE = 38_000;

export interface Place {
  /** The name of the file that the picture shares with others; null when it stands alone. */
  file: string | null;
  look: Look;
}

export function placeOf({ path, size: [width, height] }: PictureSource): Place {
  if (Math.max(width, height) > LONG) return { file: null, look: 'photo' };
  const [file, , look = 'drawing'] = TOGETHER.find(([, pictures]) => pictures.test(path)) ?? [];
  if (file) return { file, look };
  if (width * height > LARGE) return { file: null, look: 'photo' };
  const [, feature] = /^(?:image|texture)\/(?:form\/)?([^/]+)/.exec(path)!;
  return { file: feature!, look: 'drawing' };
}
