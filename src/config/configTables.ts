/**
 * The fields that hold the game's tables, for each reader: field → part of the file's name. No such part may be
 * contained in another, or a file would fill a wrong field too.
 */
export const CONFIG_TABLES = {
  /** The tables that `AnalysesConfig` keeps itself. */
  hub: {
    distFormMenuLabel: 'label',
    distQQGroupList: 'qqGroupList',
    jsonFileUniqueIDs: 'jsonFileUniqueIDs',
  },
  game: {
    distPetFeeds: 'petFeed',
    distPetFights: 'petFights',
    distPetInfos: 'petInfos',
    distPetLevels: 'petLevels',
    distNotices: 'notice',
    distGameProtocols: 'protocol',
    distShopInfos: 'shopInfos',
    distPersonalShopInfos: 'personalShop',
    distGoddessSelectCardInfos: 'goddessSelectCardInfos',
    distMailPostageProps: 'mailPostageProps',
    arrWeddingInfoList: 'wedding',
    arrLoveLevelInfoList: 'loveLevel',
    arrLovePassMapInfoList: 'lovePassMap',
    distHelpInfos: 'help',
  },
  card: {
    distRandAttrRules: 'randAttrRules',
    distRandAttrs: 'randAttrs',
    distCardInfos: 'cardInfos',
    distCardStars: 'cardStars',
    distModelInfos: 'modelInfos',
    distCardSkillAttrs: 'cardSkillAttrs',
    distCardComposeRule: 'cardComposeRule',
    distCardInheritAttrRule: 'cardInheritAttrRule',
    distCardTransferRule: 'cardTransferRule',
    distCardUpgradeInsurance: 'cardUpgradeInsurance',
    distCardUpgradeRule: 'cardUpgradeRule',
    distMouseUpgradeRule: 'mouseUpgradeRule',
    distCardUpgradeWeight: 'cardUpgradeWeight',
    distPropsInheritAttrRule: 'propsInheritAttr',
    distTrainInfos: 'trainInfos',
    distTrainSkillLevels: 'trainSkillLevels',
    arrFusionModelInfoList: 'fusionModelInfo',
    distCardLevelUpInfos: 'cardLevelUpInfos',
  },
  guild: {
    distGuildBuildingLevelUps: 'guildBuildingLevelUp',
    arrContributionLevelUpList: 'contributionLevelUp',
    arrGuildBattleBossList: 'guildBattleBoss',
    arrGuildBattleTeamList: 'guildBattleTeam',
    arrGuildExpeditionInfoList: 'guildBattleExpedition',
    arrGuildContributionLevelList: 'guildContributionLevel',
  },
  equip: {
    distBadgeAttrs: 'badgeAttrs',
    distEquipFixedAttrs: 'equipFixedAttrs',
    distEquipDecompose: 'equipDecompose',
    distSeaGodEquips: 'seaGodEquips',
    arrEquipOpenSlotList: 'equipOpenSlot',
    arrEquipDetachGemList: 'equipDetachGem',
    distGemDecompose: 'gemDecompose',
    distGemLevelDesc: 'gemLevelDesc',
    distGemLevels: 'gemLevels',
    distGemUpgrade: 'gemUpgrade',
    distGodPositions: 'godPositions',
    distEquipGems: 'equipGems',
    distMakeEquipRuleInfos: 'makeEquipRules',
    distTrainEquipAttrRuleInfos: 'trainEquipAttrRules',
    distEquipRandAttrList: 'equipRandAttrs',
    distEquipExchanges: 'equipExchanges',
  },
  prop: {
    distChestInfos: 'chestInfos',
    distGiftInfos: 'giftInfos',
    distPropInfos: 'propInfos',
    distUseProps: 'useProps',
    distPropTypes: 'propType',
    distSpiceInfos: 'spiceInfos',
    distAssistantInfos: 'assistantInfos',
    distMaterialExchanges: 'materialExchanges',
  },
  role: {
    arrExamQuestions: 'examQuestions',
    arrExperienceList: 'experiences',
    distGraduationAwards: 'graduationAwards',
    distLessonLevels: 'lessonLevels',
    distRandomNames: 'randomNames',
    distRoleSkillInfos: 'roleSkillInfos',
    distRoleSkillTasks: 'roleSkillTasks',
    distTalkLimits: 'talkLimits',
    distVipInfos: 'vipInfos',
    arrVipOneRmbProps: 'vipOneRmbProps',
    distRechargeInfos: 'rechargeInfos',
  },
  chapter: {
    distChapterInfos: 'chapters',
    distBattleMapDropInfos: 'battleDropInfos',
    distMapPassStarAwards: 'mapPassStarAwards',
    arrMapImageList: 'mapImages',
    arrActivityMapDropInfoList: 'activityMapDropInfos',
    distMapInfos: 'mapInfos',
    arrBattleAIScriptList: 'battleAIScript',
    distDemonicPass: 'demonicPass',
  },
  cookery: {
    distCookeryAttrs: 'cookeryAttrs',
    distCookeryInfos: 'cookeryInfos',
    distCookeryComposeRule: 'cookeryComposeRule',
    distCookeryUpgradeRule: 'cookeryUpgradeRule',
  },
  task: {
    distTaskTypeInfos: 'taskTypeInfos',
    distAchieveTaskInfos: 'achieveTaskInfos',
    distTaskScripts: 'taskScripts',
    distTaskAwardInfos: 'taskAwardInfos',
  },
  award: {
    distAwardInfos: 'awardInfos',
    distBeginnerGuideAwardInfos: 'beginnerGuideAward',
    distStarAwardInfos: 'starAwardInfos',
    distWishAwardInfos: 'wishAwardInfos',
    distWishPropTypeInfos: 'wishPropTypeInfos',
    arrHappyAwardPropInfoList: 'happyAwardPropInfoList',
    distHappyCostPropInfo: 'happyCostPropInfo',
    arrHappyAwardDisplayList: 'happyAwardDisplayList',
    arrOnlineAwardInfoList: 'onlineAwardInfoList',
    distChapterRankAwardInfos: 'chapterRankAwardInfos',
    loveRankAwardInfo: 'loveRankAwardInfo',
    upgradeRankAwardInfo: 'upgradeRankAwardInfo',
    transferRankAwardInfo: 'transferRankAwardInfo',
    goodnessRankAwardInfo: 'goodnessRankAwardInfo',
    guildRankAwardInfo: 'guildRankAwardInfo',
    guildMemberAwardInfo: 'guildMemberAwardInfo',
    luckyCatAwardInfo: 'luckyCatAwardInfo',
    wishingBoxAwardInfo: 'wishingBoxAwardInfo',
  },
  activity: {
    distActivityInfos: 'activityInfos',
    distSeaGodRules: 'seaGodRules',
    distFourPassBattleInfos: 'fourPassBattleInfo',
    distWarOrderInfos: 'warOrderInfos',
    distTreasureActivityInfos: 'treasureActivityInfos',
    distFullGroupBuyActivityInfos: 'fullGroupBuyActivityInfos',
  },
  match: {
    distSeasonScores: 'seasonScores',
    distSeasonStars: 'seasonStars',
    distPvpLevelInfos: 'pvpLevelInfos',
    arrMatchCardInfoList: 'matchCardInfos',
  },
} as const;

/** Stores the table of a file in the reader's field for it, and replaces the old table. */
export function fillTables<Field extends string>(
  reader: { [F in NoInfer<Field>]: unknown },
  fileKeys: Readonly<Record<Field, string>>,
  fileName: string,
  table: unknown,
): void {
  // `fileKeys` is one group of `CONFIG_TABLES`, and `reader` must have a field for each of its
  // names. The loop goes on after a match, which is why a file name that contains two parts would
  // fill two fields. With the group `game`, 'petInfos.json' contains only 'petInfos' and so sets
  // `distPetInfos`. A name that contains no part of the group leaves the reader as it was, without
  // an error or a log.
  for (const field in fileKeys) {
    // The comparison heeds upper and lower case, and some parts rely on it: 'starAwardInfos'
    // contains 'AwardInfos' but not 'awardInfos', so in the group `award` it fills
    // `distStarAwardInfos` and leaves `distAwardInfos` alone. The table is stored by reference,
    // neither copied nor merged with the old one, so later changes to the object show in the
    // reader. Whatever is passed replaces the old table, even undefined.
    if (fileName.includes(fileKeys[field])) reader[field] = table;
  }
}

/** Calls `use` for each record. Records for which it throws are logged and skipped, and their keys returned. */
export function eachIntact<T>(table: Readonly<Record<string, T>>, use: (record: T, key: string) => void): string[] {
  // `flatMap` joins the small lists that the callback returns: an empty one for a record that went
  // through, one key for a record that failed. If `use` throws only for '2' in a table with the
  // keys 1, 2 and 3, the result is ['2']; an empty table gives an empty list. The entries are
  // gathered before the first call, so `use` may add or delete keys of the table without
  // disturbing the loop.
  return Object.entries(table).flatMap(([key, record]) => {
    // The `try` lies inside the callback so that a broken record ends only its own turn and the
    // records after it are still used. Around the whole loop, it would drop them as well.
    try {
      // `use` has to do its work synchronously. Its result is ignored, so the rejection of a
      // promise would not be caught here. What it changed before it threw is not undone.
      use(record, key);
      return [];
    } catch (error) {
      // The error is passed as an argument of its own, so that the console can show its stack.
      console.error(`record ${key} of the configuration`, error);
      // Keys come back as text, even where the table is keyed by numbers, and fit for looking up
      // the failed record again.
      return [key];
    }
  });
}
