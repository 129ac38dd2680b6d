/** What the file of a feature may hold, and how the files come together. */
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
export type Tables = UnionToIntersection<{ [Reader in keyof Keys]: TablesOf<Reader> }[keyof Keys]>;

/** A feature's rows of any tables: `export default { awardInfos, labels: { … } } satisfies FeatureTables`. */
export interface FeatureTables extends Partial<Tables> {
  /** Texts of the screens, by key. */
  labels?: Record<string, string>;
  /** What the client loads one by one, by path. */
  resources?: Record<string, unknown>;
}

/** Labels whose keys end in a number. */
export const numbered = (prefix: string, texts: Record<number, string>): Record<string, string> =>
  Object.fromEntries(Object.entries(texts).map(([number, text]) => [prefix + number, text]));

/** Lists are joined; in all other tables a key belongs to one feature. */
export function mergeTables<Features extends Record<string, FeatureTables>>(features: Features) {
  const merged: Record<string, object> = {};
  const owners = new Map<string, string>();
  for (const [feature, tables] of Object.entries(features)) {
    for (const [name, rows] of Object.entries(tables)) {
      if (Array.isArray(rows)) {
        merged[name] = [merged[name] ?? [], rows].flat();
        continue;
      }
      for (const row of Object.keys(rows).map((key) => `${name}[${key}]`)) {
        if (owners.has(row)) throw new Error(`${row} stands in both "${owners.get(row)}" and "${feature}".`);
        owners.set(row, feature);
      }
      merged[name] = { ...merged[name], ...rows };
    }
  }
  type Given = keyof UnionToIntersection<Features[keyof Features]> & keyof FeatureTables;
  return merged as Pick<Required<FeatureTables>, Given>;
}
