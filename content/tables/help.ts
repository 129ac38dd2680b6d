/** The rules behind the screens' help buttons. */
import type { HelpInfo } from '../../src/config/records/game';
import { HELP_POP_UP_TYPE } from '../../src/define/client';
import type { FeatureTables } from './feature';
import { TALENT_TERMS } from './growth';
import { MATERIAL_LEAD } from './workbench';

/**
 * Holds the texts of the help pop-ups as lists of titled paragraphs, one list for each type of
 * pop-up. A paragraph with an empty title belongs to the titled one before it, so the two have to
 * be moved together and the order within a list matters. Terms shared with other tables are
 * inserted from there: the talent text also appears among the labels of the growth tables, and the
 * permitted star lead of material cards comes from the workbench.
 */
const rule = (titleName: string, desc: string): HelpInfo => ({ titleName, desc });
/** A paragraph that continues the rule above it. */
const more = (desc: string): HelpInfo => ({ titleName: '', desc });
/**
 * Wraps the text in a colour tag as it stands, without escaping. The result is still a plain
 * string, so it can be placed inside a longer sentence, and whatever displays it has to understand
 * the tag.
 */
const important = (text: string) => `<color=#C93A2A>${text}</color>`;

/**
 * The Record type demands an entry for every type of pop-up, so a new one without rules fails to
 * compile. Apart from the two imported terms, the numbers in these texts, such as 9 cards, 20
 * placements or the key prices of the eight draws, are typed by hand. Nothing links them to the
 * values the game uses, so a change to those has to be repeated here. The nested template in the
 * upgrade rules puts the star lead inside the highlighted words, so the number is coloured as
 * well.
 */
const help: Record<HELP_POP_UP_TYPE, HelpInfo[]> = {
  // One for each building, in the order of their ids: the guild shows them there too.
  [HELP_POP_UP_TYPE.GUILD_BUILDING]: [
    rule('公会任务', '公会的告示牌。等级越高，贡献奖励越丰厚。'),
    rule('公会战场', '公会的练兵场。等级越高，来犯的首领越厉害，奖励也越好。'),
    rule('公会远征', '远征队的营地。等级越高，能去的章节越多。'),
    rule('公会组队', '两个人的小灶。等级决定今天一起守哪张地图。'),
  ],
  [HELP_POP_UP_TYPE.GUILD_HELP]: [
    rule(
      '建筑升级',
      `在“建筑”里${important('捐献材料')}，建筑就会升级，带来更强的首领和更远的远征。捐得越多，自己的贡献等级也越高。`,
    ),
    rule(
      '公会福利',
      `公会的${important('赛季排名')}和自己的${important('每月贡献')}都有奖励，结算后到“福利”里领取。公会币可以在公会商城换东西。`,
    ),
    rule('公会活动', `每周做任务，和同伴一起打首领、去远征、组队守灶。每项活动都有${important('开放时间')}，别错过。`),
  ],
  [HELP_POP_UP_TYPE.FOUR_MATCH]: [
    rule('四人团本', '四个人一起守灶，对付今天的首领。每天的首领不一样，只在活动时间内开放。'),
    rule('出战卡牌', `先选好${important('9张卡牌')}，再点“开始匹配”。凑满四个人，战斗自动开始。`),
    rule('奖励', '首领的奖励按每个人的贡献分配。'),
    rule('每日次数', '没有月卡每天80次；周卡120次，月卡150次，季卡200次，年卡300次。'),
  ],
  [HELP_POP_UP_TYPE.CHALLENGE]: [
    rule('无尽挑战', '一共20关，一关接一关，用同一批卡牌守到底。'),
    rule('出战卡牌', `卡牌一旦上场，就一直留在卡槽里，整轮挑战最多放置${important('20次')}，省着点用。`),
    rule('下一关', '打赢以后，剩下的火苗和场上的卡牌都会带到下一关。'),
    rule('重置', '花金币可以从第1关重新开始，已选的卡牌也会清空。重置次数越多，价格越高。'),
    rule('通关体力', '体力不用买：每4分钟恢复1点，睡一觉就满了，一直到120点。'),
  ],
  [HELP_POP_UP_TYPE.CURRENCY]: [
    rule('抽奖', '转盘上有8件奖品，抽中一件少一件。从第1次到第8次，依次要用1、2、4、8、12、16、24、40把欢乐钥匙。'),
    rule('重置', `重置会换上8件新奖品，花费${important('100元宝')}。8件全部抽完，重置就不花钱。`),
    rule('大奖', '上方展示的是大奖，以及重置时遇到它们的机会。'),
  ],
  [HELP_POP_UP_TYPE.GODDESS]: [
    rule('女神挑战', '每处遗迹有6张地图，依次通关。每通关一张，就能领取一份奖励。'),
    rule('女神队伍', '从随机出现的卡牌里一张一张地挑，挑满9张才能出战。'),
    rule('打造和洗练', '用图纸和材料打造装备，再用洗练换上更合适的属性。'),
    rule('许愿', '完成技能的任务，就能升级技能。技能一直有效。'),
  ],
  [HELP_POP_UP_TYPE.MARRY]: [
    rule('求婚', '选好婚礼和心上人，写下求婚的话。对方答应以后，再由你确认，就结为夫妻。'),
    rule('亲密度', '一起通关爱的试炼，能增加亲密度，还会掉落爱情币。爱情币可以在爱情商店里用。'),
    rule('热恋度', `热恋度达到要求就能领奖，${important('每周一0点')}重置。排行榜的奖励用邮件发送。`),
  ],
  [HELP_POP_UP_TYPE.RECALL_ROLE]: [
    rule('喊老朋友回来', '把你的游戏ID告诉很久没来的朋友。朋友回来以后，填上这个ID就完成绑定。'),
    rule('邀请人的奖励', '回来的朋友越多，奖励越多。朋友充值、和你组队，你也有奖励。'),
    rule('回归的奖励', '回来就能领取回归礼包。登录、充值、组队，都另有奖励。'),
  ],
  [HELP_POP_UP_TYPE.UPGRADE_CARD]: [
    rule('强化是什么', '用别的卡牌当副卡，让一张卡牌升一星，最高18星。'),
    more('先点的一张是主卡，后点的都是副卡。'),
    more(`副卡最多比主卡${important(`高${MATERIAL_LEAD}星`)}。超过的话，成功率就是0。`),
    rule('成功率', '副卡的星级越高、越贵重，成功率越高。最好的一张全算，其余的各算三分之一。'),
    rule('四叶草', '1级四叶草让成功率变为一倍半，2级的翻倍。一次只能放一片。'),
    rule('失败了怎么办', `5星以内失败不掉星。${important('从6星起，失败会掉一星')}。`),
    rule('保级符', '放上保级符，失败也不掉星。星级越高，需要的保级符越多。'),
    more('不管成功还是失败，保级符都会用掉。'),
    rule('钻石和元宝', '加上其中一种，成功率更高。从6星起，失败也不掉星，副卡还会留下。'),
    more('用钻石连着失败，下次需要的钻石会变少。成功以后重新计算。'),
    rule('绑定', '用钻石或绑定的副卡强化，强化后的卡牌也会绑定，不能交易。'),
    more('加上元宝强化，绑定状态不变。'),
    rule('天赋', TALENT_TERMS),
    rule('锁定', '锁定的卡牌不会被当成副卡。舍不得的，先锁上。'),
  ],
  [HELP_POP_UP_TYPE.TRAIN_SKILL]: [
    rule('训练技能', '给卡牌读火候手记，攒够训练点，技能就升一级，最高7级。'),
    more('技能属于这一种卡牌，同种的每一张都会变强。'),
    rule('VIP训练', 'VIP每天有免费的训练次数，每次加400个训练点。VIP等级越高，次数越多。'),
    rule('满级以后', '继续训练，可以一次次领取100钻石，技能的有效期也会延长。'),
  ],
  [HELP_POP_UP_TYPE.COOKERY]: [
    rule('学做菜', '有了配方，并且收集过这道菜需要的卡牌，就能学会它。卡牌不会被用掉。'),
    rule('菜的作用', '学会的菜会让指定的卡牌在战斗中变强。'),
    rule('升级', '用材料给菜升级，效果更好，最高15级。'),
  ],
  [HELP_POP_UP_TYPE.OPEN_GROUP_RANK]: [
    rule('开服排行', '新服头几天，比一比谁消耗的体力多、得的经验多、强化和转职的卡牌多。'),
    rule('达标奖励', '达到要求的人都能领取，和名次无关。'),
    rule('名次奖励', '排行结束以后，由系统发给上榜的玩家。'),
  ],
  [HELP_POP_UP_TYPE.COMPOSE_CARD]: [
    rule('制作卡牌', '有了配方和材料，再花一些金币，就能制作卡牌。'),
    more('缺少配方或材料的时候，点“兑换”就能去换。'),
    rule('香料', '放上八角，做出来的卡牌星级更高。'),
  ],
  [HELP_POP_UP_TYPE.TRANSFER_CARD]: [
    rule('转职', '9星以上的永久卡牌可以转职，外号更响亮，本领也更大。'),
    rule('转职凭证', '每次转职都要用掉凭证和金币，而且可能失败。'),
    rule('钻石和元宝', '加上钻石，成功率提高50%，失败也不用掉凭证。加上元宝，一定成功。'),
  ],
  [HELP_POP_UP_TYPE.ATTR_INHERIT_CARD]: [
    rule('传承天赋', '选两张同类的卡牌，把传承卡牌的一条天赋交给主卡牌。'),
    more(`${important('传承卡牌会消失')}，并按它的星级返还材料。`),
    rule('天赋保鲜', '天赋过期就不再起作用。用保鲜可以让它重新有效。'),
  ],
  [HELP_POP_UP_TYPE.FUSION]: [
    rule('浮空岛', '一座岛接一座岛，依次通关。每赢一关，用掉一次当天的通关次数。'),
    more('把卡牌放到场上同样的卡牌上，它就升一星。打赢以后，场上的卡牌会带到下一座岛。'),
    rule('融合卡牌', '浮空岛有自己的卡牌，可以解锁、升星和转职。它们每个赛季重置一次。'),
    rule('赛季兑换', '通关会掉落赛季道具，赛季结束以前记得去兑换大奖。'),
  ],
  [HELP_POP_UP_TYPE.LEVEL_UP]: [
    rule('卡牌升级', '花金币和材料给一种卡牌升级，同种的每一张攻击都会提高。'),
    more('缺少材料的时候，点一下它，就能去兑换。'),
    rule('升级和升星', '升级提高的是这一种卡牌，升星提高的是手里这一张。'),
  ],
};

/**
 * The shorthand makes the constant's name the name of the table, so renaming the constant would
 * rename the table too. The check with satisfies tests the shape but keeps the exact type.
 */
export default { help } satisfies FeatureTables;
