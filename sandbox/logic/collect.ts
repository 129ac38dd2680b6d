/** The collection book: all that a role has ever held, the mice that it has beaten, and its finished chapters. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { AWARD_TYPE, AWARD_VERIFY_TYPE, GAME_CODE, MAP_TYPE, MODEL_TYPE, ROLE_BASE_ID } from '../../src/define';
import { EQUIP_LIMIT_ID, TRANSFER_LIMIT_CARD_ID } from '../../src/define/client';
import type { BattleGameOverData, CollectData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { afterCalls, onSeed, serve } from '../serve';
import { markTaken, measure } from './award';

const { TOTAL_COLLECT, CARD_COLLECT, ENEMY_COLLECT, EQUIP_COLLECT, GEM_COLLECT, STORY_COLLECT, ATTR_COLLECT } =
  AWARD_TYPE;

/** A story's id is the sum of this number and the chapter's. */
const STORIES = 0x17000000;
const TABS_BY_MODEL: Partial<Record<number, AWARD_TYPE>> = {
  [MODEL_TYPE.CARD]: CARD_COLLECT,
  [MODEL_TYPE.ENEMY]: ENEMY_COLLECT,
  [MODEL_TYPE.EQUIP]: EQUIP_COLLECT,
};

/** The tab under which each collected thing is listed, by the thing's id. */
const book = kept('collection', (): Record<number, number> => ({}));

/** Writes a card, a mouse, equipment, a gem of any level or a talent into the book; nothing else has a place there. */
function note(player: Player, id: number): void {
  if (id in book(player)) return;
  const hexID = MathUtil.dec2hex(id);
  if (hexID in TRANSFER_LIMIT_CARD_ID || hexID in EQUIP_LIMIT_ID) return;
  const gem = analysesEquipConfig.getGemLevelByID(hexID);
  const tab = TABS_BY_MODEL[analysesCardConfig.getCardInfoByID(hexID)?.modelType ?? 0];
  if (gem) book(player)[MathUtil.hex2int(gem.baseGemID)] = GEM_COLLECT;
  else if (analysesCardConfig.getRandAttrByID(hexID)) book(player)[id] = ATTR_COLLECT;
  else if (tab) book(player)[id] = tab;
}

function noteTalent(player: Player, attrId: number, attrLevel: number): void {
  const talent = attrId > 0 && analysesCardConfig.getPropsInheritAttr(attrId, attrLevel);
  if (talent) note(player, MathUtil.hex2int(talent.propID));
}

function noteBelongings(player: Player): void {
  for (const { cardId, randAttr1, randAttr2, randAttr3, randAttr4 } of player.cards.values()) {
    note(player, cardId);
    noteTalent(player, randAttr1, randAttr2);
    noteTalent(player, randAttr3, randAttr4);
  }
  for (const { itemId, gem0, gem1, gem2 } of player.equips.values()) {
    for (const id of [itemId, gem0, gem1, gem2]) note(player, id);
  }
  for (const propsId of player.props.keys()) note(player, propsId);
}

function noteStories(player: Player): void {
  for (let chapterId = 1; ; chapterId++) {
    const stages = analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, chapterId);
    if (!stages.length || !stages.every(({ mapId }) => player.maps.has(mapId))) return;
    book(player)[STORIES + chapterId] = STORY_COLLECT;
  }
}

export function collectionOf(player: Player): CollectData[] {
  noteBelongings(player);
  noteStories(player);
  return Object.entries(book(player)).map(([id, collectType]) => ({ collectId: Number(id), collectType }));
}

/** Beaten mice are collected too, since players can't hold the cards of bosses. */
export function collectBeaten(player: Player, { distKillEnemyCount, distKillBossCount }: BattleGameOverData): void {
  const beaten = { ...distKillEnemyCount, ...distKillBossCount };
  const count = Object.values(beaten).reduce((sum, kills) => sum + Math.max(0, Math.floor(kills)), 0);
  if (count) player.changeValues({ [ROLE_BASE_ID.KILL_MOUSE_COUNT]: count });
  for (const modelID of Object.keys(beaten)) {
    const mouse = analysesCardConfig.getCardInfoByID(modelID);
    if (mouse?.modelType === MODEL_TYPE.ENEMY && mouse.miniMapID > 0) note(player, mouse.cardId);
  }
}

// After every call, since the next one may use up what this one has brought.
afterCalls(noteBelongings);

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  for (const type of [TOTAL_COLLECT, CARD_COLLECT]) markTaken(player, type, 1);
  player.values[ROLE_BASE_ID.KILL_MOUSE_COUNT] = 2860;
});

const COUNTS = ['LEVEL', 'CARD_COUNT', 'ENEMY_COUNT', 'EQUIP_COUNT', 'GEM_COUNT', 'HISTORY', 'CARD_ATTR'] as const;
for (const count of COUNTS) {
  measure(
    AWARD_VERIFY_TYPE[`COLLECT_${count}`],
    (player, tab) =>
      collectionOf(player).filter(({ collectType }) => tab === TOTAL_COLLECT || collectType === tab).length,
  );
}

serve('logic/collect/GetCollectDataList', ({ uin }, player) => {
  const owner = player.world.accounts.findPlayer(uin);
  return { code: GAME_CODE.SUCCESS, arrCollectDataList: owner ? collectionOf(owner) : [] };
});
