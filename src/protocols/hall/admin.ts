/*
 * Declares the administrative calls of the hall server as nested groups: role and model data,
 * logs, notices, payment, robot accounts and the verification of rewards or items. Each entry
 * pairs the fields of a request with those of its reply, built from shared record schemas. The
 * editor types are imported as types only, so they guide the compiler and leave no description of
 * their fields at run time.
 */
import type { CardInfo, CardStar, ModelInfo } from '../../config/records/card';
import { code } from '../fields';
import {
  CardData,
  DeltaRoleBaseData,
  EquipData,
  ModelData,
  NoticeData,
  PayData,
  PropData,
  RoleData,
  ValidateData,
} from '../records';
import { any, api, f, list, mapByText, num, opt, orNull, text } from '../schema';

/**
 * `GetModelData` is the only call here whose reply has no result code. Its `modelData` is required
 * but may be null, so callers must test for null. `UpdateRoleDataByUin` differs: its `roleData`
 * can be absent as well as null. The verification calls for cards and equipment each take a list
 * of ids besides the data, and all four of them answer with the code alone.
 */
export const admin = {
  data: {
    role: {
      UpdateRoleDataByUin: api(21, [f('roleData', RoleData)], [code, opt('roleData', orNull(RoleData))]),
    },
  },
  info: {
    model: {
      GetModelData: api(515, [f('modelID', text), f('modelType', num)], [f('modelData', orNull(ModelData), 1)]),
      SaveCardInfo: api(516, [f('cardInfo', any<CardInfo>())], [code]),
      SaveCardStar: api(517, [f('cardStar', any<CardStar>())], [code]),
      SaveModelData: api(518, [f('modelData', ModelData)], [code, opt('modelData', ModelData)]),
      SaveModelInfo: api(519, [f('modelInfo', any<ModelInfo>())], [code]),
    },
  },
  log: {
    GetLogDataListByUin: api(
      101,
      [f('dataLogType', num), f('uin', num), f('startTime', num), f('endTime', num)],
      [code],
    ),
  },
  notice: {
    GetNotice: api(105, [f('platformId', num)], [code, opt('distNotices', mapByText(NoticeData))]),
  },
  pay: {
    Pay: api(108, [f('payData', PayData)], [code, opt('status', num), opt('money', num), opt('gamemoney', num)]),
  },
  robot: {
    GetRobotAccountList: api(124, [f('platformId', num)], [code]),
  },
  welfare: {
    VerifyCardDataList: api(
      169,
      [
        f('validateData', ValidateData),
        f('sign', text),
        f('arrCardDataList', list(CardData)),
        f('arrUniqueIdList', list(text)),
      ],
      [code],
    ),
    VerifyEquipDataList: api(
      170,
      [
        f('validateData', ValidateData),
        f('sign', text),
        f('arrEquipDataList', list(EquipData)),
        f('arrDeleteUniqueIdList', list(text)),
      ],
      [code],
    ),
    VerifyPropDataList: api(
      171,
      [f('validateData', ValidateData), f('sign', text), f('arrPropDataList', list(PropData))],
      [code],
    ),
    VerifyRoleBaseValue: api(
      172,
      [f('validateData', ValidateData), f('sign', text), f('arrDeltaRoleBaseDataList', list(DeltaRoleBaseData))],
      [code],
    ),
  },
};
