/**
 * Connects parts that must not import each other: the table readers with the loader, the engine with our text colours,
 * the player's data with the server and the screens, and both the loader and the screens with what tells the player of a
 * failure.
 */
import { legible } from '../components/kit';
import { analysesBattleConfig } from '../config/analysesBattleConfig';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesConfig } from '../config/analysesConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { formMgr } from '../core/formMgr';
import { loader } from '../core/loader';
import { baseData } from '../data/baseData';
import { leadTo } from '../dialog/leadTo';
import { openPropFrom } from '../dialog/openPropFrom';
import { reloadOffer, tellUnopened } from '../dialog/reload';
import { assets, keepWhole, TextRenderer } from '../engine';
import { logicClient } from '../net/LogicClient';

/** A longer name would leave a gap at the end of a line. */
const SHORT_NAME = /^\p{Script=Han}{2,5}$/u;

TextRenderer.inkFor = legible;
analysesConfig.source = {
  loadJson: async (path) => (await assets.load(path, 'json')).json,
  loadBytes: async (path) => (await assets.load(path, 'bytes')).bytes,
};
analysesConfig.onTables = () => {
  const names = [
    ...Object.values(analysesCardConfig.getModelInfos()).map(({ modelName }) => modelName),
    ...Object.values(analysesPropConfig.getPropInfos()).map(({ propName }) => propName),
  ];
  keepWhole(names.filter((name) => SHORT_NAME.test(name)));
};
analysesBattleConfig.loader = loader;
baseData.services = {
  leadTo,
  openPropFrom,
  getRechargeRecordListByTime: () => logicClient.getRechargeRecordListByTime(),
};

assets.onLost = (what) => reloadOffer.offer(what);
formMgr.onUnopened = tellUnopened;
