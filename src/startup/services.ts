/** Gives the table readers their files: they know neither the engine nor the loader. */
import { analysesBattleConfig } from '../config/analysesBattleConfig';
import { analysesConfig } from '../config/analysesConfig';
import { loader } from '../core/loader';
import { assets } from '../engine';

analysesConfig.source = {
  loadJson: async (path) => (await assets.load(path, 'json')).json,
  loadBytes: async (path) => (await assets.load(path, 'bytes')).bytes,
};
analysesBattleConfig.loader = loader;
