/** The residents answer whoever speaks to them, and invite him when he asks for it. */
import { COMM_CANNEL } from '../../src/define';
import { live } from '../kept';
import { inviteToGuild } from '../logic/guild/joining';
import { guildOf } from '../logic/guild/state';
import type { Player } from '../Player';
import { townsfolkOf } from '../room/town';
import { hostTeam } from '../team/invitation';
import { isMeant, type Line, say } from './lines';

const ANSWER_MS = 1500;

/** What a resident does when a player's line has this word. Returns the resident's reply. */
const WISHES: Record<string, (resident: Player, player: Player) => string> = {
  // A falsy result from `hostTeam` changes only the reply: the resident then says that he is in a
  // team already.
  组队: (resident, player) => (hostTeam(resident, player) ? '来，队伍开好了<img src=emoji02>' : '我已经在队伍里啦。'),
  公会(_resident, player) {
    if (guildOf(player)) return '你已经有公会啦，常回去看看。';
    // The inviter is the first of the townsfolk with a guild, who need not be the resident who
    // replies.
    const member = townsfolkOf(player.world).find((one) => guildOf(one));
    if (!member) return '去食神公会看看吧，好几家都在招人。';
    inviteToGuild(member, player);
    return `${member.role.roleName}的公会正缺人，请帖给你送去了<img src=emoji01>`;
  },
};

const SMALL_TALK = [
  '你好呀<img src=emoji01> 想一起守城就说“组队”，想找个家就说“公会”。',
  '顶针铁头怕爆栗，先拿月饼挡住再炸<img src=emoji08>',
  '昨晚守了一夜，让我眯一会儿<img src=emoji04>',
  '说得对！<img src=emoji07><img src=emoji07><img src=emoji07>',
  '老鼠又把我的糖偷走了<img src=emoji05>',
  '有你在，灶火就不会灭<img src=emoji06>',
];

const talkOf = live((_player: Player) => ({ turns: 0 }));

export function answerLine(player: Player, line: Line): void {
  const hearers = townsfolkOf(player.world).filter((resident) => isMeant(resident, line));
  if (!hearers.length) return;
  const turn = talkOf(player).turns++;
  const resident = hearers[turn % hearers.length]!;
  // The order of `WISHES` decides when a line has both words, so the team wins over the guild.
  const wish = Object.entries(WISHES).find(([word]) => line.message.includes(word))?.[1];
  const targetUin = line.channel === COMM_CANNEL.SINGLE ? player.uin : 0;
  // The wish is carried out when the timer fires, so it sees the teams and guilds of that moment.
  player.world.after(ANSWER_MS, () => {
    say(resident, { ...line, targetUin, message: wish?.(resident, player) ?? SMALL_TALK[turn % SMALL_TALK.length]! });
  });
}
