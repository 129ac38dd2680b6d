// Spare: shows developers the result screen without a battle.

import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { request } from '../../dialog/request';
import { logicClient } from '../../net/LogicClient';
import { newBattleGameOverData } from '../../scene/battle/rules/battleRecord';

const VICTORY = { mapId: 10110, battleResult: BATTLE_RESULT_TYPE.SUCCESS };

export function sendFixedVictory(): Promise<unknown> {
  // `VICTORY` is spread last, so its map and result replace those of the new record, which
  // supplies the other fields.
  const record = { ...newBattleGameOverData(), ...VICTORY };
  // The record goes out under the current player's uin. The result screen opens from the reply,
  // and stays closed if that has no `battleGameResultData`.
  return request(null, () => logicClient.ApiSendBattleGameOver(roleServerData.getCurrentUin(), record), {
    done: ({ battleGameResultData }) =>
      battleGameResultData && formMgr.openFormPath(FormPath.BATTLE_GAME_OVER_FORM, battleGameResultData),
  });
}
