/*
 * Supplies the gallery with ready situations of the battle HUD and the waiting screen, each a
 * function under its name. They start from openBattle, from openOtherHud, which swaps the HUD over
 * the same scene, or directly from formMgr. Where a team is needed, pretendTeam comes first,
 * because the team has to be there when the form opens.
 */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { BATTLE_DROP_TYPE, GAME_PROP_ID, MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { platform, timers } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';
import { pretendTeam } from '../../gallery/pretendTeam';
import { vector } from '../../scene/battle/model/records';
import type { BattleForm } from './BattleForm';

/**
 * The map for all the battles here, except that BattleForm.play takes another one from the query.
 */
const MAP_ID = 10102;

/** A running battle with a prize and a card on the ground. */
async function openRunningBattle(): Promise<void> {
  const { hud, battle } = await openBattle(MAP_ID);
  await timers.delay(100);
  // Awaited, so that the drops are added to a battle that has already been started.
  await hud.battleStart.onClickStartBattle();
  // The first card that the map recommends; undefined if it has none.
  const modelID = analysesChapterConfig.getMapInfoById(MAP_ID)?.arrRecommendCardList[0]?.cardID;
  const { AWARD, CARD } = BATTLE_DROP_TYPE;
  const propID = GAME_PROP_ID.BATTLE_SLOT;
  battle.drops.addBattleDropData({ battleDropType: AWARD, probability: 0, propID, propCount: 1 }, vector(300, -120));
  battle.drops.addBattleDropData({ battleDropType: CARD, probability: 0, modelID, star: 5 }, vector(480, 0));
}

/** The HUD of another kind of battle, over the same field. */
async function openOtherHud(differences: Partial<MapInfo>, teamId = 0): Promise<BattleForm | null> {
  // Opens the usual battle first, because the second HUD needs its scene, and then closes the HUD
  // that came with it.
  const scene = await openBattle(MAP_ID);
  scene.hud.close();
  // A copy in which only the given fields differ, so the scene's own map record stays as it is. An
  // empty object changes nothing.
  const map = { ...scene.mapInfo, ...differences };
  const hud = await formMgr.openFormPath(FormPath.BATTLE_FORM, map, scene, teamId);
  // The scene still refers to the HUD just closed, so the new one has to be put in its place
  // below.
  scene.battleForm = hud;
  return hud;
}

export default {
  BattleForm: () => openBattle(MAP_ID),
  'BattleForm.beginner': { account: 'fresh', show: () => openBattle(MAP_ID) },
  'BattleForm.running': openRunningBattle,
  /** Plays any map: `?form=BattleForm.play&map=10102`. */
  'BattleForm.play': () => openBattle(Number(platform.query.map ?? MAP_ID)),
  'BattleForm.team': () => {
    // The number goes on to the HUD; the default of 0 in openOtherHud stands for a battle without
    // a team.
    const { teamId } = pretendTeam();
    return openOtherHud({}, teamId);
  },
  /** The player is ready, and has closed the list of those he waits for. */
  'BattleForm.waiting': async () => {
    // Goes one step further than the team example by calling onTeamAccepts on the opened HUD. If
    // no HUD opened, that step is skipped.
    const { teamId } = pretendTeam();
    (await openOtherHud({}, teamId))?.battleStart.onTeamAccepts();
  },
  'BattleForm.expedition': () => openOtherHud({ mapType: MAP_TYPE.GUILD_EXPEDITION }),
  BattleWaitStartForm: () => formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM),
  'BattleWaitStartForm.team': () => {
    pretendTeam();
    return formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM);
  },
} satisfies Examples;
