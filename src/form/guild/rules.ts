/** What the members of a guild may do, and which names and texts are allowed. */
import { TimeUtil } from '../../core/timeUtil';
import { guildServerData } from '../../data/guildServerData';
import { roleServerData } from '../../data/roleServerData';
import { GUILD_POST } from '../../define';
import { slideTips } from '../../dialog/slideTips';
import type { GuildMember } from '../../protocols/records';

const { CHIEF_MAN, ASSISTANT, ELDER, MEMBER } = GUILD_POST;

const MIN_TEXT_LENGTH = 3;
const JUST_LEFT_SECONDS = 300;

export const hasGuild = (): boolean => guildServerData.getGuildData() !== null;
export const hasNoGuild = (): boolean => !hasGuild();

export const ownPost = (): GUILD_POST | undefined =>
  guildServerData.getGuildMemberByUin(roleServerData.getCurrentUin())?.post;

export const isChief = (): boolean => ownPost() === CHIEF_MAN;
export const isLeader = (): boolean => ownPost() === CHIEF_MAN || ownPost() === ASSISTANT;

export const isOnline = ({ roleUin }: GuildMember): boolean => !!roleServerData.getRoomRoleDataByUin(roleUin);

// ---------------------------------------------------------------- checks that tell the player what is wrong

function check(isMet: boolean, complaint: string): boolean {
  if (!isMet) slideTips.addTips(complaint);
  return isMet;
}

export const checkLeader = () => check(isLeader(), '公会会长和副会长拥有权限更新');
const checkLength = (text: string, complaint: string) => check(text.length >= MIN_TEXT_LENGTH, complaint);
export const checkSearch = (name: string) => checkLength(name, '公会名不能小于两个字段');
export const checkName = (name: string) => checkLength(name, '公会名称不能为空或不能小于两个字符');
export const checkBulletin = (bulletin: string) => checkLength(bulletin, '公会公告不能为空或不能小于两个字符');

// ---------------------------------------------------------------- members

export type PostAction = 'promote' | 'demote' | 'expel' | 'transfer';

/** What a member may do to another one: by his own post, then by the other's. */
const POST_ACTIONS: Partial<Record<number, Partial<Record<number, PostAction[]>>>> = {
  [CHIEF_MAN]: { [ASSISTANT]: ['demote', 'transfer'], [ELDER]: ['promote', 'demote'], [MEMBER]: ['promote', 'expel'] },
  [ASSISTANT]: { [ELDER]: ['demote'], [MEMBER]: ['promote', 'expel'] },
  [ELDER]: { [MEMBER]: ['promote', 'expel'] },
};

export const postActions = (own: number, other: number): PostAction[] => POST_ACTIONS[own]?.[other] ?? [];

/** The player himself comes first, then those who are online, and among equals those who have contributed least. */
export function sortMembers(members: readonly GuildMember[]): GuildMember[] {
  const isOwn = ({ roleUin }: GuildMember) => roleUin === roleServerData.getCurrentUin();
  return [...members].sort(
    (a, b) =>
      Number(isOwn(b)) - Number(isOwn(a)) ||
      Number(isOnline(b)) - Number(isOnline(a)) ||
      a.contributionTotal - b.contributionTotal ||
      b.vipLevel - a.vipLevel ||
      b.roleLevel - a.roleLevel ||
      a.post - b.post,
  );
}

export function absenceText(seconds: number): string {
  return seconds <= JUST_LEFT_SECONDS ? '离线' : TimeUtil.formatSpan(seconds);
}
