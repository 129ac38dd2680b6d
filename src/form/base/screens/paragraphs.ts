/** How rules, notices and agreements become paragraphs, and which picture stands beside each. */
import type { HelpInfo } from '../../../config/records/game';

/** The picture for a paragraph, chosen by its words. The first match counts. */
const TOPICS = {
  card: /强化|卡牌|转职/,
  clover: /葱|许愿/,
  rise: /成功率|升级|满级/,
  sauce: /油|酱/,
  gem: /钻石|元宝|充值/,
  chest: /开笼|宝箱|大奖|抽/,
  gift: /礼|奖励|福利|道具/,
  rank: /排名|排行|赛季|星级|天赋|益处/,
  lock: /锁|绑定|密码|账号|信息|实名/,
  task: /任务|约定/,
  event: /活动/,
  guild: /公会/,
  friend: /朋友|队|四人|求婚|邀请|亲密|热恋|监护|年人|年龄/,
  stage: /挑战|战|关/,
  equip: /打造|装备/,
  timer: /时间|每日|次数|重置/,
  garlic: /菜|配方/,
  anise: /香料/,
  chat: /客服|聊/,
  fire: /失败|欢迎|灶/,
};

export const topicOf = ({ titleName, desc }: HelpInfo): string =>
  Object.entries(TOPICS).find(([, words]) => words.test(titleName || desc))?.[0] ?? 'book';

/** Adds rules without a heading to the rule above them. */
export function joinRules(rules: readonly HelpInfo[]): HelpInfo[] {
  const joined: HelpInfo[] = [];
  for (const { titleName, desc } of rules) {
    const above = joined.at(-1);
    if (above && !titleName) above.desc += `\n${desc}`;
    else joined.push({ titleName, desc });
  }
  return joined;
}

const LED_BY_NAME = /^[“「]([^”」]{1,12})[”」](.+)$/s;
const LED_BY_COLON = /^([^，。：<]{1,16})：(.+)$/s;

/** The heading of a plain line is what stands in quotes at its start, or before a colon. */
export function paragraphOf(line: string): HelpInfo {
  const [, titleName = '', desc = line] = LED_BY_NAME.exec(line) ?? LED_BY_COLON.exec(line) ?? [];
  return { titleName, desc };
}
