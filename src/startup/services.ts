/** Gives the parts below what they know nothing of: the table readers their files, and the engine our inks. */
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
