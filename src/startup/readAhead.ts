/**
 * What is read ahead, by the screen that the player looks at: what he will probably need next, in this order. The
 * patterns fit the addresses of files. Scripts are named after their features, and pages of pictures as
 * `content/pictures/together.ts` says.
 */
import type { MapInfo } from '../config/records/chapter';
import { formMgr } from '../core/formMgr';
import { waits } from '../core/waits';
import { battleServerData } from '../data/battleServerData';
import { roleServerData } from '../data/roleServerData';
import { FormPath } from '../define/client';
import { ahead, assets } from '../engine';

const scripts = (...features: string[]) => features.map((feature) => new RegExp(`assets/${feature}-`));
const pages = (...names: string[]) => names.map((name) => new RegExp(`pages/${name}-`));

const MESSAGES = [/form\/message\//, ...pages('kit')];
const TOWN = [
  ...scripts('common', 'town', 'group'),
  ...[/chapter\/signpost/, /pages\/notice/, /config\/game\/town\//],
  ...pages('pages', 'town'),
  ...[/config\/game\/data/, /slices\/[1-3]_[1-5]-/, /miniMap/, /texts-/],
  ...pages('figures-people', 'gear'),
  /spine\/(scenes|pets)\//,
];
const BATTLE = [
  ...scripts('several', 'battle'),
  ...pages('figures-foods', 'figures-mice', 'figures-things', 'shots', 'hud'),
  ...[/battle\/award_light/, /quiet\/table/],
  ...pages('result'),
  /form\/result\//,
];
/** A newcomer's way from the town into his first battle. */
const FIRST_BATTLE = [
  ...scripts('guide', 'several'),
  ...pages('cells', 'figures-foods', 'foodItems', 'guide'),
  ...scripts('chapter'),
  ...pages('chapter', 'foods', 'goods'),
  ...[/chapter\/ground/, /game\/scene\//, /chapter\/(map_type_1|chapter_[12])-/, /map\/0x70000001-/, /battle\/line_up/],
  ...BATTLE,
];
/** What most players open every day, besides the pictures that battles need too. */
const DAILY = [
  ...scripts('bag', 'role', 'compose', 'task', 'shop', 'activity', 'mail'),
  ...pages('gems', 'props', 'role', 'activity', 'shop', 'workbench', 'task', 'mail'),
  ...[/role\/cupboard/, /shop\/(stall|shelves)/, /form\/(workbench|task|mail|quiet)\//],
];

/** What the chapter map shows when it opens: the player's own chapter beside the next one, or the last two. */
function ownChapters(): RegExp[] {
  const own = roleServerData.getChosenChapterId();
  const beside = assets.hasFile(`image/chapter/chapter_${own + 1}`) ? own + 1 : own - 1;
  return [own, beside].map((id) => new RegExp(`chapter/chapter_${id}-`));
}
const battleOf = ({ mapId, mapModelID }: MapInfo) => [new RegExp(`map/(${mapId}|${mapModelID})-`), ...BATTLE];

const NEXT: Record<string, (...args: never[]) => RegExp[]> = {
  [FormPath.WELCOME_FORM]: () => [...MESSAGES, ...TOWN, ...FIRST_BATTLE],
  [FormPath.TOWN_FORM]: () => [...ownChapters(), ...FIRST_BATTLE, ...DAILY],
  [FormPath.CHAPTER_FORM]: () => [...BATTLE, /chapter\/chapter_/],
  [FormPath.MAP_START_FORM]: battleOf,
};

/** In a battle with others, each step comes over the line. */
const fightsWithOthers = () => battleServerData.battleCurrentMapId !== 0 && battleServerData.teamBattle !== null;

export function readAhead(): void {
  ahead.isWaiting = () => assets.isLoading || formMgr.loadings.size > 0 || waits.isOpen || fightsWithOthers();
  formMgr.onOpened = (path, args) => {
    const wishes = NEXT[path]?.(...(args as never[]));
    if (wishes) void ahead.read(wishes);
  };
}
