/*
 * Defines the calls that make, improve, lock and list cards. A single card is named by the text
 * `uniqueId`, a kind of card by the number `cardId`, so the two can't stand in for each other.
 */
import { code } from '../fields';
import { CardData, CardLevelData } from '../records';
import { api, f, list, num, opt, text } from '../schema';

/**
 * `upgradeStatus` and `transferStatus` are separate from `code`, so a caller has to look at both
 * to learn the outcome. In `CardAttrInherit` the base card's fields alternate with those of the
 * inherited one; keep that order, since it is also the order of the arguments.
 */
export const card = {
  CardAttrFresh: api(227, [f('uniqueId', text), f('freshPropsId', num)], [code]),
  CardAttrInherit: api(
    228,
    [
      f('baseUniqueId', text),
      f('inheritUniqueId', text),
      f('attrIndex', num),
      f('inheritAttrIndex', num),
      f('inheritPropsId', num),
    ],
    [code],
  ),
  CardCompose: api(
    229,
    [f('cardId', num), f('spicesId', num), f('makeMaterial', num), f('makeCount', num)],
    [code, opt('cardId', num), opt('level', num), opt('makeCount', num)],
  ),
  CardLevelUp: api(569, [f('cardId', num)], [code]),
  CardTransfer: api(
    230,
    [f('uniqueId', text), f('costType', num)],
    [code, opt('transferStatus', num), opt('uniqueId', text)],
  ),
  CardUpgrade: api(
    231,
    [
      f('uniqueId', text),
      f('arrUniqueIds', list(text)),
      f('assistantId', num),
      f('costType', num),
      f('protectId', num),
    ],
    [code, opt('upgradeStatus', num), opt('uniqueId', text)],
  ),
  GetCardLevelDataList: api(570, [], [code, opt('arrCardLevelDataList', list(CardLevelData))]),
  GetRoleCardDataListByUin: api(
    232,
    [f('roleUin', num), f('level', num)],
    [code, opt('arrCardDataList', list(CardData))],
  ),
  LockCardData: api(
    233,
    [f('uniqueId', text), f('lockValue', num)],
    [code, opt('uniqueId', text), opt('lockValue', num)],
  ),
};
