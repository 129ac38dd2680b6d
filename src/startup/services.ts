/**
 * Connects parts that must not import each other: the table readers with the loader, the engine with our text colours.
 */
import { legible } from '../components/kit';
import { analysesBattleConfig } from '../config/analysesBattleConfig';
import { analysesConfig } from '../config/analysesConfig';
import { loader } from '../core/loader';
import { assets, TextRenderer } from '../engine';

TextRenderer.inkFor = legible;
analysesConfig.source = {
  loadJson: async (path) => (await assets.load(path, 'json')).json,
  loadBytes: async (path) => (await assets.load(path, 'bytes')).bytes,
};
analysesBattleConfig.loader = loader;
