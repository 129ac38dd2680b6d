/** What is given without being earned: login awards, gift codes and compensations for maintenances. */
import { MathUtil } from '../../../src/core/mathUtil';
import { HOUR, TimeUtil } from '../../../src/core/timeUtil';
import { ACTIVITY_ID, ACTIVITY_VERIFY_TYPE, GAME_CODE, GAME_PROP_ID, ROLE_BASE_ID } from '../../../src/define';
import type { MaintainAwardData } from '../../../src/protocols/records';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import { onSeed, serve, serveAnyone } from '../../serve';
import { midnightOf, today } from '../daily';
import { sendMail } from '../mail/post';
import { onActivity } from './claims';

const { SUCCESS } = GAME_CODE;
const { MAINTAIN_AWARD_TIME } = ROLE_BASE_ID;
const LOGIN_AWARD_DAYS = 10;
/** Added to the first login award that is taken on a day, as the screen says. */
const LOGIN_BONUS = { propID: GAME_PROP_ID.VIP_PROPS_ID, propCount: 5 };
/** The level that compensations ask for, as their panel says. */
const MAINTAIN_AWARD_LEVEL = 40;

const purse = (coins: number, ingots: number) => [
  { propID: GAME_PROP_ID.COIN_PROPS_ID, propCount: coins },
  { propID: GAME_PROP_ID.MONEY_PROPS_ID, propCount: ingots },
];

const bonusOf = kept('loginBonus', () => ({ midnight: 0 }));

onActivity(ACTIVITY_ID.OPEN_LOGIN, {
  window: ({ role }) => ({ beginTime: 0, endTime: TimeUtil.systemTime(LOGIN_AWARD_DAYS, role.buildTime) }),
  refusal: ({ player }, { verifyActivityValues: { [ACTIVITY_VERIFY_TYPE.START_DAY]: startDay = 0 } }) =>
    today(player).loginDays < startDay ? GAME_CODE.NEED_MORE_LOGIN_DAY : undefined,
  bonus(player) {
    const [latest, midnight] = [bonusOf(player), midnightOf(player.world)];
    if (latest.midnight === midnight) return [];
    latest.midnight = midnight;
    return [LOGIN_BONUS];
  },
});

// ---------------------------------------------------------------- gift codes

/** The notices in `sandbox/hall/content.ts` tell players these codes. */
const CODES = new Map([['KAIZAO888', purse(8888, 88)]]);
const PLATFORM_CODES = new Map([['ms8888', purse(6666, 66)]]);
const PLATFORM_SUCCESS = 10000;
const usedCodes = kept('giftCodes', (): string[] => []);

serve('logic/award/RequestGetCdkAward', ({ cdk }, player) => {
  const goods = CODES.get(cdk);
  if (!goods) return GAME_CODE.AWARD_CDK_NOT_EXIST;
  if (usedCodes(player).includes(cdk)) return GAME_CODE.AWARD_CDK_SAME_AWARDED;
  usedCodes(player).push(cdk);
  return { code: SUCCESS, arrBasePropList: player.award(goods) };
});

/** The platform has result codes of its own, and its gift comes by mail. */
serveAnyone('hall/web/OpenGameGift', ({ roleId, giftId }, { world }) => {
  const player = world.accounts.findPlayer(roleId);
  const props = PLATFORM_CODES.get(giftId);
  if (!player || !props) return { code: GAME_CODE.AWARD_CDK_NOT_EXIST, msg: '礼包码不对' };
  if (usedCodes(player).includes(giftId)) return { code: GAME_CODE.AWARD_CDK_SAME_AWARDED, msg: '这个礼包码你用过了' };
  usedCodes(player).push(giftId);
  sendMail(player, { subject: '平台礼包', text: `礼包码${giftId}兑换成功，礼物在附件里。`, props });
  return { code: PLATFORM_SUCCESS };
});

// ---------------------------------------------------------------- maintenances

/** Days are counted back from the one on which the role was made. So the dates never move, and claims stay valid. */
const MAINTENANCES = [
  { daysAgo: 1, goods: purse(5000, 50) },
  { daysAgo: 4, goods: purse(3000, 20) },
  { daysAgo: 9, goods: purse(2000, 10) },
];

const endOf = ({ role }: Player, daysAgo: number) => TimeUtil.systemZeroTime(-daysAgo, role.buildTime) + 6 * HOUR;

onSeed((player, kind) => {
  if (kind === 'demo') player.values[MAINTAIN_AWARD_TIME] = endOf(player, 9);
});

serve('logic/award/GetMaintainAwardDataList', (_request, player) => ({
  code: SUCCESS,
  arrMaintainAwardDataList: MAINTENANCES.map(({ daysAgo, goods }, i): MaintainAwardData => {
    const end = endOf(player, daysAgo);
    const props = goods.map(({ propID, propCount }) => ({ propsId: MathUtil.hex2int(propID), propsCount: propCount }));
    return {
      id: i + 1,
      platformId: 1,
      logicGroupId: player.role.groupId,
      type: 0,
      createTime: end,
      maintainStartTime: end - 2 * HOUR,
      maintainCompleteTime: end,
      // It moves on with each day, so that no claim ever comes too late.
      awardCompleteTime: TimeUtil.systemZeroTime(15 - daysAgo, player.world.now()) - 1,
      awardData: JSON.stringify(props),
    };
  }),
}));

serve('logic/award/RequestGetMaintainAwardData', (_request, player) => {
  if (player.level < MAINTAIN_AWARD_LEVEL) return GAME_CODE.NEED_LEVEL_UP;
  const pending = MAINTENANCES.filter(({ daysAgo }) => endOf(player, daysAgo) > player.value(MAINTAIN_AWARD_TIME));
  if (!pending[0]) return GAME_CODE.AWARD_HAS_AWARDED;
  player.setValues({ [MAINTAIN_AWARD_TIME]: endOf(player, pending[0].daysAgo) });
  return { code: SUCCESS, arrBasePropList: player.award(pending.flatMap(({ goods }) => goods)) };
});
