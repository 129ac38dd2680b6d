import { donationGain } from '../../data/guildLevels';
import { guildServerData } from '../../data/guildServerData';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { AWARD_STATUS, DIST_GUILD_BUILDING_TYPE, GAME_CODE, GUILD_DEAL_APPLY_TYPE, GUILD_POST } from '../../define';
import type { GuildData, GuildMember } from '../../protocols/records';
import { loadGuildMembers, loadNewcomer } from '../guildLoading';
import { loadRole } from '../playerLoading';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';
import { type News, newsOfChange } from './news';

/** How a message tells what has become of a member. */
const [LEFT, CHANGED] = [2, 3];

const guildWith = (fields: Partial<GuildData>): News[] =>
  newsOfChange(guildServerData.getGuildData(), fields, (guildData) => [
    'logic/notify/NotifyUpdateGuildData',
    { guildData },
  ]);

const noGuild = (): News[] =>
  guildServerData.getGuildData() ? [['logic/notify/NotifyUpdateGuildData', { guildData: null }]] : [];

const memberWith = (roleUin: number, fields: Partial<GuildMember>): News[] =>
  newsOfChange(guildServerData.getGuildMemberByUin(roleUin), fields, (guildMember) => [
    'logic/notify/NotifyUpdateGuildMember',
    { guildMember, opt: CHANGED },
  ]);

/** The number of members may have been told before the member himself was removed. */
function withoutMember(roleUin: number): News[] {
  const guildMember = guildServerData.getGuildMemberByUin(roleUin);
  if (!guildMember) return [];
  const { length } = guildServerData.getGuildMemberList();
  const counted = guildServerData.getGuildData()?.memberCount;
  return [
    ['logic/notify/NotifyUpdateGuildMember', { guildMember, opt: LEFT }],
    ...(counted === length ? guildWith({ memberCount: length - 1 }) : []),
  ];
}

/** What the former chief has become is up to the server. Until it tells, he counts as a plain member. */
function newChief(chiefMan: number): News[] {
  const me = roleServerData.getCurrentUin();
  const wasChief = guildServerData.getGuildMemberByUin(me)?.post === GUILD_POST.CHIEF_MAN;
  const chiefManName = guildServerData.getGuildMemberByUin(chiefMan)?.roleName ?? '';
  return [
    ...memberWith(chiefMan, { post: GUILD_POST.CHIEF_MAN }),
    ...(wasChief ? memberWith(me, { post: GUILD_POST.MEMBER }) : []),
    ...guildWith({ chiefMan, chiefManName }),
  ];
}

/** Refusals that say something else of the player's guild than the client knows. */
const CONTRADICTIONS: readonly GAME_CODE[] = [
  ...[GAME_CODE.GUILD_NOT_MEMBER, GAME_CODE.GUILD_NOT_EXIST, GAME_CODE.GUILD_NOT_FOUND],
  ...[GAME_CODE.GUILD_NOT_CHIEF_MAIN, GAME_CODE.GUILD_POST_NOT_EXCHANGE],
];

function isContradiction(refusal: GAME_CODE): boolean {
  const hasGuild = guildServerData.getGuildData() !== null;
  return hasGuild ? CONTRADICTIONS.includes(refusal) : refusal === GAME_CODE.GUILD_HAS_ALREADY;
}

/** All rows of the guild: after a lost reply, the role's lists tell what the guild is now. */
const changes = { spends: false, inDoubt: inDoubtAboutGuild } as const;
function inDoubtAboutGuild(refusal?: GAME_CODE) {
  return refusal === undefined || isContradiction(refusal) ? loadRole : undefined;
}

/** Who has a guild now hears only that. The rest is fetched when that message comes: `loadJoinedGuild`. */
const joins = {
  ...changes,
  untold: ['NotifyGuildData', 'NotifyUpdateGuildMember', 'NotifyUpdateGuildBuilding'],
} as const;

export const guild: Rows<'guild'> = {
  AgreeJoinGuild: joins,
  ApplyJoinGuild: joins,
  CreateGuild: {
    ...joins,
    spends: true,
    unsaid: ['guildData'],
    learns: (_request, { guildData }) =>
      guildData && guildData.guildId !== guildServerData.getGuildData()?.guildId
        ? [['logic/notify/NotifyUpdateGuildData', { guildData }]]
        : [],
  },
  DealWithGuildApply: {
    ...changes,
    learns({ roleUin, guildDealType }) {
      if (guildDealType === GUILD_DEAL_APPLY_TYPE.AGREE) guildServerData.noteNewcomer(roleUin);
    },
    fetches: ({ roleUin, guildDealType }) =>
      guildDealType === GUILD_DEAL_APPLY_TYPE.AGREE ? loadNewcomer(roleUin) : undefined,
  },
  DeleteGuild: { ...changes, untold: ['NotifyGuildData', 'NotifyUpdateGuildData'], learns: noGuild },
  DeleteGuildAwardData: changes,
  ExpelGuild: {
    ...changes,
    untold: ['NotifyUpdateGuildMember', 'NotifyUpdateGuildData'],
    learns: ({ roleUin }) => withoutMember(roleUin),
  },
  GuildBuildingLevelUp: {
    ...changes,
    spends: true,
    // The next level may take another material, and the player's own level decides what a donation brings him.
    tells({ buildingId, propsCount }) {
      const gain = donationGain(buildingId, propsCount);
      const isRaised = changeOf(() => guildServerData.getGuildBuildingById(buildingId));
      const isCredited = changeOf(() => roleValue(DIST_GUILD_BUILDING_TYPE[buildingId] ?? 0));
      return ({ contribution = gain }) => isRaised() && (contribution <= 0 || isCredited());
    },
    fills({ buildingId, propsCount }) {
      const gain = donationGain(buildingId, propsCount);
      return { contribution: () => gain };
    },
  },
  InviteJoinGuild: changes,
  QuitGuild: { ...changes, untold: ['NotifyGuildData', 'NotifyUpdateGuildData'], learns: noGuild },
  ReceiveGuildAwardData: {
    ...changes,
    fills: ({ id }) => ({
      guildAwardData() {
        const known = guildServerData.arrGuildAwardDataList.find((award) => award.id === id);
        return known && { ...known, status: AWARD_STATUS.AWARDED };
      },
    }),
  },
  RefuseGuildInvite: changes,
  RequestStartGuildBossBattle: changes,
  TransferGuild: {
    ...changes,
    untold: ['NotifyUpdateGuildData'],
    learns: ({ roleUin }) => newChief(roleUin),
    fetches: () => loadGuildMembers,
  },
  UpdateGuildBulletin: {
    ...changes,
    untold: ['NotifyUpdateGuildData'],
    learns: ({ guildBulletin }) => guildWith({ bulletin: guildBulletin }),
  },
  UpdateGuildLimit: {
    ...changes,
    untold: ['NotifyUpdateGuildData'],
    learns: ({ roleLevel, roleVipLevel }) =>
      guildWith({ guildLimitLevel: roleLevel, guildLimitVipLevel: roleVipLevel }),
  },
  UpdateGuildName: { ...changes, spends: true, learns: ({ guildName }) => guildWith({ guildName }) },
  UpdateMemberPost: { ...changes, learns: ({ roleUin, post }) => memberWith(roleUin, { post }) },
  UpdateMemberRemark: changes,
};
