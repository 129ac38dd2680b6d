/** All demo tables, under the names by which the client asks for them. */
import type { AnalysesActivityConfig } from '../../src/config/analysesActivityConfig';
import type { AnalysesAwardConfig } from '../../src/config/analysesAwardConfig';
import type { AnalysesCardConfig } from '../../src/config/analysesCardConfig';
import type { AnalysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { AnalysesConfig } from '../../src/config/analysesConfig';
import type { AnalysesCookeryConfig } from '../../src/config/analysesCookeryConfig';
import type { AnalysesEquipConfig } from '../../src/config/analysesEquipConfig';
import type { AnalysesGameConfig } from '../../src/config/analysesGameConfig';
import type { AnalysesGuildConfig } from '../../src/config/analysesGuildConfig';
import type { AnalysesMatchConfig } from '../../src/config/analysesMatchConfig';
import type { AnalysesPropConfig } from '../../src/config/analysesPropConfig';
import type { AnalysesRoleConfig } from '../../src/config/analysesRoleConfig';
import type { AnalysesTaskConfig } from '../../src/config/analysesTaskConfig';
import type { CONFIG_TABLES } from '../../src/config/configTables';
import { fixed } from '../../src/define/fixed';
import { activityInfos, shopInfos } from './activities';
import { battleAIScript } from './autoBattle';
import * as awards from './awards';
import { foods } from './battle/foods';
import { mice } from './battle/mice';
import type { Model } from './battle/models';
import { badges, things } from './battle/things';
import * as equipment from './equipment';
import * as growth from './growth';
import { help } from './help';
import * as maps from './maps';
import { menus } from './menus';
import * as props from './props';
import { experiences, matchCardInfos, pvpLevelInfos, rechargeInfos, vipInfos } from './role';
import { chapterStrip, town } from './scenes';
import * as tasks from './tasks';
import { agreements, codes, communities, labels } from './texts';

interface Readers {
  hub: AnalysesConfig;
  game: AnalysesGameConfig;
  card: AnalysesCardConfig;
  guild: AnalysesGuildConfig;
  equip: AnalysesEquipConfig;
  prop: AnalysesPropConfig;
  role: AnalysesRoleConfig;
  chapter: AnalysesChapterConfig;
  cookery: AnalysesCookeryConfig;
  task: AnalysesTaskConfig;
  award: AnalysesAwardConfig;
  activity: AnalysesActivityConfig;
  match: AnalysesMatchConfig;
}
type Keys = typeof CONFIG_TABLES;
type TablesOf<Reader extends keyof Readers> = {
  [Field in keyof Keys[Reader] as Keys[Reader][Field] & string]: Field extends keyof Readers[Reader]
    ? Readers[Reader][Field]
    : never;
};
type UnionToIntersection<U> = (U extends unknown ? (u: U) => void : never) extends (i: infer I) => void ? I : never;
/** Every configuration file has the type of the reader field that it fills. */
type Tables = Partial<UnionToIntersection<{ [Reader in keyof Readers]: TablesOf<Reader> }[keyof Readers]>>;

export const models: Model[] = [...foods, ...mice, ...things, ...badges];

const byModel = <T>(pick: (model: Model) => T | undefined): Record<string, T> =>
  Object.fromEntries(
    models.flatMap((model): [string, T][] => {
      const record = pick(model);
      return record ? [[model.info.modelID, record]] : [];
    }),
  );

/** The files of the packed configuration. */
export const tables = {
  modelInfos: byModel(({ info }) => info),
  cardInfos: byModel(({ card }) => card),
  cardStars: byModel(({ star }) => star),
  ...growth,

  chapters: maps.chapters,
  mapInfos: maps.mapInfos,
  mapImages: maps.mapImages,
  battleDropInfos: maps.battleDropInfos,
  mapPassStarAwards: maps.mapPassStarAwards,
  demonicPass: maps.demonicPass,
  battleAIScript,

  ...props,
  ...equipment,

  experiences,
  vipInfos,
  rechargeInfos,
  pvpLevelInfos,
  matchCardInfos,

  ...tasks,
  awardInfos: awards.awardInfos,
  starAwardInfos: awards.starAwardInfos,
  beginnerGuideAward: awards.beginnerGuideAward,
  wishAwardInfos: awards.wishAwardInfos,
  wishPropTypeInfos: awards.wishPropTypeInfos,
  activityInfos,
  shopInfos,

  help,
  label: menus,
  qqGroupList: communities,
  jsonFileUniqueIDs: {},
} satisfies Tables;

/** Cards that screens show as flat cells; kept under its own name beside the tables. */
export const base: AnalysesConfig['distBaseConfig'] = { single_card: {} };

/** The resources that the client loads one by one, by path. */
export const resources: Record<string, unknown> = {
  'config/game/i18/zh': labels,
  'config/game/i18/code': codes,
  'config/game/notice/protocol': agreements,
  'config/game/town/3': town,
  'config/game/scene/1': chapterStrip,
  ...Object.fromEntries(maps.mapEnemies.map((enemies) => [`config/game/map/${enemies.mapId}`, enemies])),
  ...Object.fromEntries(
    models.flatMap(({ info, data }) =>
      data ? [[`config/game/battle/${fixed.distModelResourceDir[info.modelType]}/${info.modelID}`, data]] : [],
    ),
  ),
};
