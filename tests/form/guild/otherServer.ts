/**
 * A guild and friends server as others may write it. It tells a player only what every server has to tell: that he has a
 * guild now, or none. Who changes something himself learns it from the reply alone, whose optional fields are empty.
 */
import { onTestFinished } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { type Handler, handlers } from '../../../sandbox/serve';
import { FRIEND_TYPE, GAME_CODE, GUILD_DEAL_APPLY_TYPE, GUILD_POST } from '../../../src/define';
import type { ApiRoute, Req, Res } from '../../../src/protocols';
import type { FriendData, GuildApply, GuildBuilding, GuildData, GuildMember } from '../../../src/protocols/records';

const { SUCCESS, GUILD_HAS_ALREADY, GUILD_NOT_MEMBER, GUILD_APPLY_NOT_EXIST } = GAME_CODE;
const { CHIEF_MAN, MEMBER } = GUILD_POST;
const LOAD = 'logic/role/LoadRoleGameData';

export interface Freedoms {
  /** How a founder learns of his guild. Default: by the message that everybody gets who has a guild now. */
  founderLearnsFrom?: 'reply' | 'message';
  /** Whether the role's lists are sent only once for each login. A second request for them is refused. */
  sendsListsOnce?: boolean;
}

/**
 * Narrowing to the guild and friend routes lets the compiler check each answer below against the
 * request and response of its own route.
 */
type Route = Extract<ApiRoute, `logic/guild/${string}` | `logic/friend/${string}`>;
type Answers = { [R in Route]?: (request: Req<R>) => GAME_CODE | Res<R> };

/**
 * A template that takeIn copies, so that one test's changes don't reach the next. chiefMan is
 * 31001 because found numbers the neighbours from there: the first neighbour is the chief if
 * takeIn is given CHIEF_MAN as the first of the other posts. The memberCount of 0 is not seen
 * outside, since found overwrites it.
 */
const GUILD: GuildData = {
  guildId: 7_000_001,
  guildName: '隔壁食堂',
  server: 1,
  chiefMan: 31001,
  chiefManName: '隔壁掌柜',
  guildExp: 0,
  bulletin: '欢迎来吃饭',
  memberCount: 0,
  guildWood: 0,
  guildSteel: 0,
  guildCement: 0,
  guildBuilding: '',
  guildLimitLevel: 0,
  guildLimitVipLevel: 0,
  contribution: 0,
  maxMemberCount: 60,
};

/**
 * Holds the guild state in public fields, which a test may fill or read directly; the answers work
 * on the same fields. Creating an instance is enough to put it in force, since the constructor
 * swaps the handlers. Lists set by hand are not announced to the player; only takeIn, a founding
 * told by message and the changed push in replaceStandIn send the guild.
 */
export class OtherServer {
  guild: GuildData | null = null;
  members: GuildMember[] = [];
  buildings: GuildBuilding[] = [];
  applications: GuildApply[] = [];
  friends: FriendData[] = [];
  /**
   * Counts the requests for the role's lists, but only where sendsListsOnce is set.
   */
  private logins = 0;

  constructor(
    private readonly player: Player,
    private readonly freedoms: Freedoms = {},
  ) {
    this.replaceStandIn();
  }

  /** Takes the player into a guild with the members of these posts, and tells him only that. */
  takeIn(post = MEMBER, ...others: GUILD_POST[]): void {
    // The player's own post goes last, because found takes the last entry for him.
    this.found({ ...GUILD }, [...others, post]);
    this.tellGuild();
  }

  /**
   * Builds members, buildings and guild afresh. The last post is the player's, those before it go
   * to neighbours numbered from 31001. For takeIn(MEMBER, CHIEF_MAN) the posts are [CHIEF_MAN,
   * MEMBER]: neighbour 31001 is chief, the player is a member, and memberCount becomes 2.
   */
  private found(guild: GuildData, posts: GUILD_POST[]): void {
    const { uin, role } = this.player;
    this.members = posts.map((post, i) =>
      i === posts.length - 1
        ? this.member(guild, uin, role.roleName, post)
        : this.member(guild, 31001 + i, `邻居${i + 1}`, post),
    );
    this.buildings = [4, 3, 2, 1].map((buildingId) => ({ buildingId, level: 1, propCount: 0 }));
    this.guild = { ...guild, memberCount: this.members.length };
  }

  private member({ guildId, guildName }: GuildData, roleUin: number, roleName: string, post: GUILD_POST): GuildMember {
    const numbers = { contributionToday: 0, contributionTotal: 0, lastContributionTime: 0, contributeRank: 0 };
    const weeks = { weekMojing: 0, weekZhanchang: 0, weekYuanzheng: 0, weekContribute: 0 };
    const month = { monthContribute: 0, monthCopyCount: 0 };
    const who = { guildId, guildName, roleUin, roleName, roleLevel: 41, vipLevel: 0, sirdarId: 1, post, remark: '' };
    return { ...who, lastOnlineTime: this.player.world.now(), ...numbers, ...weeks, ...month };
  }

  private tellGuild(): void {
    this.player.push('logic/notify/NotifyUpdateGuildData', { guildData: this.guild });
  }

  /**
   * Sends no message, so the player learns of it from the reply's code alone. Applications and
   * friends stay as they are.
   */
  private leave(): GAME_CODE {
    if (!this.guild) return GUILD_NOT_MEMBER;
    Object.assign(this, { guild: null, members: [], buildings: [] });
    return SUCCESS;
  }

  /**
   * Puts a new object in place of the guild, whereas changeMember alters the member's record
   * itself.
   */
  private change(changes: Partial<GuildData>): GAME_CODE {
    if (!this.guild) return GUILD_NOT_MEMBER;
    this.guild = { ...this.guild, ...changes };
    return SUCCESS;
  }

  private changeMember(roleUin: number, changes: Partial<GuildMember>): GAME_CODE {
    const member = this.members.find((one) => one.roleUin === roleUin);
    if (!member) return GUILD_NOT_MEMBER;
    Object.assign(member, changes);
    return SUCCESS;
  }

  private readonly answers: Answers = {
    'logic/guild/CreateGuild': ({ guildData }) => {
      if (this.guild) return GUILD_HAS_ALREADY;
      const { uin, role } = this.player;
      // The founder's request is spread first, so that the id, server and chief set here win over
      // whatever he sent. The id differs from the template's 7_000_001, which keeps a founded
      // guild distinct from one he was taken into.
      this.found({ ...guildData, guildId: 7_000_002, server: 1, chiefMan: uin, chiefManName: role.roleName }, [
        CHIEF_MAN,
      ]);
      // He is told one way or the other, not both: here the guild travels in the reply and no
      // message is sent. Otherwise the message goes out before the bare code is returned.
      if (this.freedoms.founderLearnsFrom === 'reply') return { code: SUCCESS, guildData: this.guild };
      this.tellGuild();
      return SUCCESS;
    },
    'logic/guild/ApplyJoinGuild': () => (this.guild ? GUILD_HAS_ALREADY : SUCCESS),
    'logic/guild/AgreeJoinGuild': () => {
      if (this.guild) return GUILD_HAS_ALREADY;
      this.takeIn(MEMBER, CHIEF_MAN);
      return SUCCESS;
    },
    'logic/guild/GetGuildApplyList': () =>
      this.applications.length
        ? { code: SUCCESS, arrGuildApplyList: this.applications }
        : GAME_CODE.GUILD_APPLY_NOT_EXIST,
    'logic/guild/DealWithGuildApply': ({ roleUin, guildDealType }) => {
      const application = this.applications.find((one) => one.roleUin === roleUin);
      if (!application) return GUILD_APPLY_NOT_EXIST;
      // The application is gone whether it was accepted or refused, so a second decision on it
      // gets GUILD_APPLY_NOT_EXIST.
      this.applications = this.applications.filter((one) => one !== application);
      if (guildDealType === GUILD_DEAL_APPLY_TYPE.AGREE) {
        this.members.push(this.member(this.guild!, roleUin, application.roleName, MEMBER));
        // memberCount is stored apart from the list, so it has to be set again after each change
        // of members.
        this.change({ memberCount: this.members.length });
      }
      return SUCCESS;
    },
    'logic/guild/GetGuildSeasonRankDataList': () => GAME_CODE.GUILD_NOT_EXIST,
    'logic/guild/GetGuildLogList': () => GAME_CODE.GUILD_NOT_FOUND,
    'logic/guild/GetGuildMemberRankList': () => SUCCESS,
    'logic/guild/RequestStartGuildBossBattle': () => GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST,
    'logic/guild/GetGuildMonthRankDataList': () => ({ code: SUCCESS, arrGuildMemberList: this.members }),
    'logic/guild/UpdateGuildLimit': ({ roleLevel, roleVipLevel }) =>
      this.change({ guildLimitLevel: roleLevel, guildLimitVipLevel: roleVipLevel }),
    'logic/guild/UpdateGuildBulletin': ({ guildBulletin: bulletin }) => this.change({ bulletin }),
    'logic/guild/UpdateGuildName': ({ guildName }) => this.change({ guildName }),
    'logic/guild/UpdateMemberPost': ({ roleUin, post }) => this.changeMember(roleUin, { post }),
    'logic/guild/TransferGuild': ({ roleUin }) => {
      this.changeMember(this.player.uin, { post: MEMBER });
      return this.changeMember(roleUin, { post: CHIEF_MAN });
    },
    'logic/guild/ExpelGuild': ({ roleUin }) => {
      this.members = this.members.filter((member) => member.roleUin !== roleUin);
      return this.change({ memberCount: this.members.length });
    },
    'logic/guild/QuitGuild': () => this.leave(),
    'logic/guild/DeleteGuild': () => this.leave(),

    'logic/friend/GetFriendDataList': () =>
      this.friends.length ? { code: SUCCESS, arrFriendDataList: this.friends } : GAME_CODE.FRIEND_NOT_FRIEND,
    // A player is a friend or on the black list, and has to be removed from one before he can be put on the other.
    'logic/friend/AddFriendData': ({ roleUin, friendType }) => {
      // The check ignores friendType, so someone on the black list is refused as a friend too, and
      // the other way round.
      if (this.friends.some(({ friendUin }) => friendUin === roleUin)) return GAME_CODE.FRIEND_RELATION_EXIST;
      this.befriend(roleUin, friendType);
      return SUCCESS;
    },
    'logic/friend/DeleteFriendData': ({ friendUin }) => {
      const friend = this.friends.find((one) => one.friendUin === friendUin);
      // If nobody was found, friend is undefined, the filter keeps the whole list, and the reply
      // is FRIEND_NOT_FRIEND.
      this.friends = this.friends.filter((one) => one !== friend);
      return friend ? SUCCESS : GAME_CODE.FRIEND_NOT_FRIEND;
    },
  };

  /**
   * Adds without looking for an entry with the same uin; AddFriendData does that before it calls.
   * The name ends in the uin modulo 1000, so 31001 becomes 老友1.
   */
  befriend(friendUin: number, friendType = FRIEND_TYPE.WHITE): void {
    const look = { friendLevel: 41, friendVipLevel: 0, friendSirdarId: 1 };
    this.friends.push({ friendUin, friendType, friendName: `老友${friendUin % 1000}`, ...look });
  }

  /** Answers in place of the stand-in until the test ends. */
  private replaceStandIn(): void {
    const { world } = this.player;
    // The handlers are one map shared by the whole module, so the copy has to be made before the
    // first route is replaced.
    const before = new Map(handlers);
    // Fetched before LOAD is set below; looked up later, it would be the wrapper itself and call
    // itself without end.
    const load = handlers.get(LOAD)!;
    for (const [route, answer] of Object.entries(this.answers) as [Route, Handler['run']][])
      handlers.set(route, { forPlayers: true, run: (request, caller, later) => answer(request, caller, later) });
    handlers.set(LOAD, {
      forPlayers: true,
      run: (...call) =>
        this.freedoms.sendsListsOnce && this.logins++ ? GAME_CODE.REQUEST_IS_EXIST : load.run(...call),
    });
    // At a login and whenever the lists are sent, the stand-in tells of its own guilds.
    const push = world.push.bind(world);
    world.push = (players, route, message) => {
      const wholeGuild = { arrGuildMemberList: this.members, arrGuildBuildingList: this.buildings };
      const isWhole = route === 'logic/notify/NotifyGuildData';
      push(players, route, isWhole ? { ...message, ...wholeGuild, guildData: this.guild } : message);
    };
    onTestFinished(() => {
      // Emptying the map first also removes routes that had no handler before. The map object
      // itself stays, since others have imported it.
      handlers.clear();
      for (const [route, handler] of before) handlers.set(route, handler);
    });
  }
}
