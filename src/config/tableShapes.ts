/** What the game's table files hold. Their gaps are filled here when they are loaded, before any reader sees them. */
import { anything, byNumber, byText, completed, list, num, row, type Shape, steps, text } from './columns';
import type { CONFIG_TABLES } from './configTables';
import * as activity from './records/activity';
import * as award from './records/award';
import * as card from './records/card';
import * as chapter from './records/chapter';
import * as cookery from './records/cookery';
import * as equip from './records/equip';
import * as game from './records/game';
import * as guild from './records/guild';
import * as match from './records/match';
import * as prop from './records/prop';
import * as role from './records/role';
import * as scene from './records/scene';
import * as task from './records/task';

/**
 * The union of the types of an object's property values, used below for both levels of
 * `CONFIG_TABLES`: first the readers, then the tables of each.
 */
type ValueOf<T> = T[keyof T];
/** A part of a file's name, which tells the table. */
type FileKey = {
  /**
   * The values are collected reader by reader before they are joined. Applying `ValueOf` straight
   * to the union of all readers would see just the property names that they share, and tables that
   * belong to a single reader would drop out of the check on `TABLE_SHAPES`.
   */
  [Reader in keyof typeof CONFIG_TABLES]: ValueOf<(typeof CONFIG_TABLES)[Reader]>;
}[keyof typeof CONFIG_TABLES];

/** Nobody looks into the table. */
const unread = anything;

/**
 * Pairs the name part of a table file with the shape of its content. The nesting follows the file:
 * `byNumber(byNumber(list(…)))` means two levels of numeric keys with a list of rows under each
 * pair. `satisfies` makes the compiler demand an entry for each `FileKey` while the entries keep
 * their own exact types, so a table added to `CONFIG_TABLES` needs its shape here too. The row
 * shapes decide what a gap becomes: a `vipInfos` row of level 2 without a name or a guild price
 * gets `vip2` and 100. Before code starts to read an `unread` table, give it a real shape.
 */
export const TABLE_SHAPES = {
  label: byText(list(scene.MenuLabelInfo)),
  qqGroupList: byText(list(row({ desc: text }))),
  jsonFileUniqueIDs: unread,

  petFeed: unread,
  petFights: unread,
  petInfos: unread,
  petLevels: unread,
  notice: unread,
  protocol: byText(list(text)),
  shopInfos: byNumber(list(game.ShopPropInfo)),
  personalShop: byNumber(game.PersonalShopInfo),
  goddessSelectCardInfos: byNumber(game.GoddessSelectCardInfo),
  mailPostageProps: byText(game.MailPostage),
  wedding: list(game.WeddingInfo),
  loveLevel: list(game.LoveLevelInfo),
  lovePassMap: list(game.LovePassMapInfo),
  help: byNumber(list(game.HelpInfo)),

  randAttrRules: byNumber(list(card.RandAttrRule)),
  randAttrs: byNumber(card.RandAttr),
  cardInfos: byText(card.CardInfo),
  cardStars: byText(card.CardStar),
  modelInfos: byText(card.ModelInfo),
  cardSkillAttrs: byText(card.CardSkillAttr),
  cardComposeRule: byText(card.CardComposeRule),
  cardInheritAttrRule: byNumber(card.CardInheritAttrRule),
  cardTransferRule: byText(card.CardTransferRule),
  cardUpgradeInsurance: byNumber(card.CardUpgradeInsurance),
  cardUpgradeRule: byNumber(card.CardUpgradeRule),
  mouseUpgradeRule: byText(list(card.MouseUpgradeRule)),
  cardUpgradeWeight: byText(row({ weightId: num })),
  propsInheritAttr: byText(card.PropsInheritAttrRule),
  trainInfos: byNumber(list(card.TrainInfo)),
  trainSkillLevels: byText(list(card.TrainSkillLevel)),
  fusionModelInfo: list(card.FusionModelInfo),
  cardLevelUpInfos: byText(card.CardLevelUpInfo),

  guildBuildingLevelUp: byNumber(list(guild.GuildBuildingLevelUp)),
  contributionLevelUp: list(guild.ContributionLevelUp),
  guildBattleBoss: list(guild.GuildBattleBoss),
  guildBattleTeam: list(guild.GuildBattleTeam),
  guildBattleExpedition: list(guild.GuildExpeditionInfo),
  guildContributionLevel: list(guild.ContributionLevelUp),

  badgeAttrs: byText(list(equip.BadgeAttr)),
  equipFixedAttrs: byText(list(equip.EquipFixedAttr)),
  equipDecompose: byText(equip.DecomposeInfo),
  seaGodEquips: unread,
  equipOpenSlot: list(equip.EquipOpenSlot),
  equipDetachGem: list(equip.EquipDetachGem),
  gemDecompose: byNumber(equip.DecomposeInfo),
  gemLevelDesc: unread,
  gemLevels: byText(equip.GemLevel),
  gemUpgrade: byNumber(equip.GemUpgrade),
  godPositions: unread,
  equipGems: byText(equip.EquipGem),
  makeEquipRules: byText(equip.MakeEquipRule),
  trainEquipAttrRules: byText(equip.TrainEquipRule),
  equipRandAttrs: byNumber(equip.EquipRandAttr),
  equipExchanges: byText(equip.EquipExchange),

  chestInfos: byText(prop.ChestInfo),
  giftInfos: byText(prop.GiftInfo),
  propInfos: byText(prop.PropInfo),
  useProps: unread,
  propType: unread,
  spiceInfos: byText(prop.SpiceInfo),
  assistantInfos: byText(prop.AssistantInfo),
  materialExchanges: byText(prop.MaterialExchange),

  examQuestions: unread,
  experiences: steps,
  graduationAwards: unread,
  lessonLevels: unread,
  randomNames: unread,
  roleSkillInfos: byNumber(role.RoleSkillInfo),
  roleSkillTasks: byNumber(list(role.RoleSkillTask)),
  talkLimits: unread,
  vipInfos: byNumber(role.VipInfo),
  vipOneRmbProps: unread,
  rechargeInfos: byNumber(list(role.RechargeInfo)),

  chapters: byNumber(chapter.ChapterInfo),
  battleDropInfos: byNumber(chapter.MapDropInfos),
  mapPassStarAwards: byNumber(byNumber(chapter.MapPassAward)),
  mapImages: list(chapter.MapImage),
  activityMapDropInfos: list(chapter.ActivityMapDropInfo),
  mapInfos: byNumber(chapter.MapInfo),
  battleAIScript: list(chapter.BattleAIScript),
  demonicPass: byNumber(chapter.GolemInfo),

  cookeryAttrs: byText(cookery.CookeryAttr),
  cookeryInfos: byText(cookery.CookeryInfo),
  cookeryComposeRule: byText(list(cookery.CookeryCard)),
  cookeryUpgradeRule: byText(cookery.CookeryUpgradeRule),

  taskTypeInfos: byNumber(byNumber(task.TaskInfo)),
  achieveTaskInfos: byNumber(list(task.AchieveTaskInfo)),
  taskScripts: byNumber(task.TaskScripts),
  taskAwardInfos: byNumber(list(prop.AwardPropInfo)),

  awardInfos: byNumber(award.AwardInfo),
  beginnerGuideAward: byNumber(prop.AwardPropInfo),
  starAwardInfos: byNumber(byNumber(list(award.StarAwardInfo))),
  wishAwardInfos: byNumber(award.WishAwardInfo),
  wishPropTypeInfos: byNumber(list(text)),
  happyAwardPropInfoList: list(award.HappyAwardPropInfo),
  happyCostPropInfo: byNumber(row({ propCount: num })),
  happyAwardDisplayList: unread,
  onlineAwardInfoList: unread,
  chapterRankAwardInfos: unread,
  loveRankAwardInfo: unread,
  upgradeRankAwardInfo: unread,
  transferRankAwardInfo: unread,
  goodnessRankAwardInfo: unread,
  guildRankAwardInfo: unread,
  guildMemberAwardInfo: unread,
  luckyCatAwardInfo: unread,
  wishingBoxAwardInfo: unread,

  activityInfos: byNumber(activity.ActivityInfo),
  seaGodRules: byNumber(activity.SeaGodRule),
  fourPassBattleInfo: byNumber(activity.FourPassBattleInfo),
  warOrderInfos: byNumber(activity.WarOrderInfo),
  treasureActivityInfos: byNumber(activity.TreasureActivityInfo),
  fullGroupBuyActivityInfos: byNumber(activity.FullGroupBuyActivityInfo),

  seasonScores: unread,
  seasonStars: unread,
  pvpLevelInfos: byNumber(match.PvpLevelInfo),
  matchCardInfos: list(match.MatchCardInfo),
} satisfies Record<FileKey, Shape>;

/**
 * Listed once, when the module loads, since `completeTable` goes through the entries for each
 * file. The type argument reduces the many exact types to plain `Shape`, so that one loop can
 * handle them all. The entries keep the order in which they are written above.
 */
const SHAPES = Object.entries<Shape>(TABLE_SHAPES);

/** Returns the table with its rows completed, without those that mean nothing. Throws if the file holds no such table. */
export function completeTable(fileName: string, table: unknown): unknown {
  // Begins as the raw content and is replaced by each shape that fits. If no key occurs in the
  // file's name, the table is returned just as it came, without any check of its form.
  let complete = table;
  for (const [key, shape] of SHAPES) {
    // A key may stand anywhere in the file's name, so whatever surrounds it does not matter. Upper
    // and lower case do: `cardInfos` is not found in `goddessSelectCardInfos`. When choosing a new
    // key, make sure that it does not occur in the names of other tables' files, or its shape will
    // be applied to them as well.
    if (!fileName.includes(key)) continue;
    // The loop does not stop at the first match. If a name contains two keys, the second shape
    // works on the result of the first, in the order of `TABLE_SHAPES`. The file's name is passed
    // along as the third argument.
    complete = completed(shape, complete, fileName);
    // Checked right after each shape, so that undefined never goes into another shape or out to a
    // reader. The error carries the file's name, because the caller may load many tables.
    if (complete === undefined) throw new Error(`${fileName} holds no table`);
  }
  return complete;
}
