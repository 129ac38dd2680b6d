/** Reads the scripts of tasks, which say what a task asks for. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import type { TaskScript } from '../../src/config/records/task';
import { MathUtil } from '../../src/core/mathUtil';
import { ROLE_BASE_ID, TASK_ROLE_VALUE_TYPE } from '../../src/define';
import type { Player } from '../Player';
import { runningMonthCards } from './monthCard';

/** What is known about an event, by the names of a script's parameters. A parameter that is 0 fits every event. */
export type Facts = Record<string, number | string>;

/** Ids stand in scripts as numbers or as texts. */
const numberOf = (id: number | string | undefined) => Number(id) || 0;

export const fits = (script: TaskScript, facts: Facts): boolean =>
  Object.entries(facts).every(([name, fact]) => [0, numberOf(fact)].includes(numberOf(script[name])));

const ROLE_VALUES: Partial<Record<number, (player: Player) => number>> = {
  [TASK_ROLE_VALUE_TYPE.ROLE_LEVEL]: (player) => player.level,
  [TASK_ROLE_VALUE_TYPE.COIN_VALUE]: (player) => player.value(ROLE_BASE_ID.COIN),
  [TASK_ROLE_VALUE_TYPE.MONEY_VALUE]: (player) => player.value(ROLE_BASE_ID.MONEY),
  [TASK_ROLE_VALUE_TYPE.PVP_POINT]: (player) => player.value(ROLE_BASE_ID.PVP_POINT),
  [TASK_ROLE_VALUE_TYPE.MAGIC_TOWER]: (player) => player.value(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX),
  [TASK_ROLE_VALUE_TYPE.MONTH_CARD]: (player) => runningMonthCards(player).length,
};

const posOf = (itemId: number) => analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(itemId))?.pos ?? -1;

const HOLDINGS: Partial<Record<string, (player: Player, script: TaskScript) => number | undefined>> = {
  IsRoleInfo: (player, script) => ROLE_VALUES[numberOf(script.taskRoleValueType)]?.(player),
  IsHavePropsCount: (player, script) => player.propCount(numberOf(script.propID)),
  IsHaveCardCount: ({ cards }, script) =>
    [...cards.values()].filter(
      ({ cardId, level }) => fits(script, { cardID: cardId }) && level >= numberOf(script.star),
    ).length,
  IsHaveEquipCount: ({ equips }, script) =>
    [...equips.values()].filter(({ itemId }) => posOf(itemId) === numberOf(script.equipPosType)).length,
};

/** How much the role has of what a script asks for; undefined for a script that counts events. */
export const holdingOf = (player: Player, script: TaskScript): number | undefined =>
  HOLDINGS[script.taskScriptName]?.(player, script);
