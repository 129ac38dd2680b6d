/** The demo tables of all features, under the names by which the client asks for them. */
import type { AnalysesConfig } from '../../src/config/analysesConfig';
import { EDITABLE_TABLES, fileOf } from '../../src/config/editableFiles';
import { FOOD_IDS } from '../cast';
import { mergeTables } from './feature';
import * as features from './features';
import { GLUTTON } from './workbench';

const { labels, resources: single, ...packed } = mergeTables(features);

/** The hall gives a table another id once it has been edited. */
const jsonFileUniqueIDs = Object.fromEntries(EDITABLE_TABLES.map((name) => [fileOf(name), 'packed']));

/** The files of the packed configuration. */
export const tables = { ...packed, jsonFileUniqueIDs };

/**
 * Cards that screens show as flat pictures and not as figures. The glutton never fights and has no figure, and the
 * saucer and the wonton lie lower than other figures.
 */
const single_card = { [FOOD_IDS.saucer]: {}, [FOOD_IDS.wonton]: {}, [GLUTTON]: {} };
/** Settings that the client expects beside the tables, under the name `base`. */
export const base: AnalysesConfig['distBaseConfig'] = { single_card };

/** The resources that the client loads one by one, by path. */
export const resources: Record<string, unknown> = { ...single, 'config/game/i18/zh': labels };
