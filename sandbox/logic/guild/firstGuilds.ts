/** The guilds with which a world begins: the one that "demo" leads, and its rivals. */
import { DAY, dateText, HOUR } from '../../../src/core/timeUtil';
import { GUILD_BUILDING_ID, GUILD_POST } from '../../../src/define';
import type { World } from '../../World';
import { FIRST_FOLK, folkName } from './folk';
import type { Guild, Membership } from './state';

/**
 * Builds the starting guilds as plain data: one with the demo player, up to two residents and ten
 * folk, then one for each line of RIVALS. guildOfMembers turns an ordered list of uins into posts,
 * contributions and online times, and firstGuilds lays names, texts and ids over that. All guilds
 * draw their folk from a single counter, so none of them is used twice. Together they take 71 of
 * the 77 invented players in folk.ts: 10 members, 13 applicants and 48 rivals.
 */
const { CHIEF_MAN, ASSISTANT, ELDER, MEMBER } = GUILD_POST;
const { TASK, BATTLE, EXPEDITION, TEAM } = GUILD_BUILDING_ID;

export const FIRST_GUILD_ID = 1001;
/** How many residents of the town are members. They are online; the others can be invited. */
const RESIDENTS = 2;
const DEMO_FOLK = 10;
const APPLICANTS = 13;
const LOG_LINES = 434;
/** Posts of the first members, from the top down. All others are plain members. */
const POSTS = [CHIEF_MAN, ASSISTANT, ASSISTANT, ELDER, ELDER];
const AWAY_FOR = [2 * 60, 50 * 60, 5 * HOUR, 20 * HOUR, 2 * DAY, 9 * DAY];
const DEEDS = ['捐出建材，公会又结实了一分', '完成了一项公会任务', '挑战了公会首领', '远征归来', '和同伴守住了灶台'];

const RIVALS: [guildName: string, members: number, contribution: number, bulletin: string][] = [
  ['满汉全席', 11, 26_400, '一百零八道菜，一道也不留给老鼠。每周任务必做，首领必打！'],
  ['三更粥铺', 9, 19_800, '夜猫子的公会，灯一直亮着，汤一直热着。'],
  ['麻辣火锅团', 8, 9600, '无辣不欢，来了就是一家人。'],
  ['蒸蒸日上', 6, 7200, '一层一层往上蒸，不急不躁。'],
  ['清汤火锅团', 5, 4500, '养生守城，佛系远征。'],
  ['甜品研究所', 4, 2700, '先吃甜的，再打老鼠。'],
  ['早点铺子', 3, 1300, '起得早的都来，豆浆管够。'],
  ['一粒米也是饭', 2, 400, '新会招人，来了就是元老。'],
];

export function firstGuilds(world: World): Guild[] {
  const now = world.now();
  let nextFolk = FIRST_FOLK;
  const folk = (count: number) => Array.from({ length: count }, () => nextFolk++);
  // Without a demo account the empty array vanishes in flat(), and whoever is next on the list
  // becomes chief.
  const demo = world.accounts.find('demo')?.player.uin ?? [];
  const residents = world.accounts.everybody.filter(({ isInvented }) => isInvented).slice(0, RESIDENTS);

  const own: Guild = {
    ...guildOfMembers([demo, residents.map(({ uin }) => uin), folk(DEMO_FOLK)].flat(), 15_000, now),
    guildName: '灶火不熄',
    bulletin: '灶火不熄，饭菜常热。每天记得捐建材，晚上一起打首领！',
    materials: { [TASK]: 160, [BATTLE]: 95, [EXPEDITION]: 330, [TEAM]: 40 },
    applications: folk(APPLICANTS).map((roleUin, i) => ({ roleUin, applyTime: now - (APPLICANTS - i) * 4321 })),
    log: Array.from({ length: LOG_LINES }, (_, i) => pastDeed(i, now)),
  };
  const rivals = RIVALS.map(([guildName, members, contribution, bulletin]) => ({
    ...guildOfMembers(folk(members), contribution, now),
    guildName,
    bulletin,
  }));
  // The demo guild must stay first: it gets FIRST_GUILD_ID, under which gifts.ts enters the first
  // recharges.
  return [own, ...rivals].map((guild, i) => ({ ...guild, guildId: FIRST_GUILD_ID + i }));
}

/** The earlier a member is listed, the greater is his share of the contribution. */
function guildOfMembers(uins: number[], contribution: number, now: number): Guild {
  // The sum 1 + 2 + … + n. With 13 members it is 91, so of 15,000 the first gets floor(15,000 * 13
  // / 91) = 2142 and the last 164.
  const shares = (uins.length * (uins.length + 1)) / 2;
  const members = uins.map((roleUin, i): Membership => {
    const contributionTotal = Math.floor((contribution * (uins.length - i)) / shares);
    return {
      roleUin,
      post: POSTS[i] ?? MEMBER,
      lastOnlineTime: now - AWAY_FOR[i % AWAY_FOR.length]!,
      contributionTotal,
      monthContribute: Math.floor(contributionTotal / (3 + ((i + 2) % 4))),
      lastContributionTime: now,
    };
  });
  return {
    guildId: 0,
    guildName: '',
    bulletin: '',
    guildLimitLevel: 0,
    guildLimitVipLevel: 0,
    contribution,
    members,
    materials: {},
    applications: [],
    invitedUins: [],
    log: [],
  };
}

function pastDeed(i: number, now: number): string {
  const time = dateText(now - (i + 1) * 2741);
  // Names repeat after ten lines and deeds after five. The extra step every seven lines keeps a
  // name from being tied to one deed.
  return `${time}  ${folkName((i * 3) % DEMO_FOLK)} ${DEEDS[(i + Math.floor(i / 7)) % DEEDS.length]}`;
}
