/*
 * Declares the calls that list unique ids of config files and load or save one file, its content
 * being plain text.
 */
import { code } from '../fields';
import { api, f, mapByText, opt, text } from '../schema';

export const config = {
  GetGameConfigUniqueIdList: api(187, [], [code, opt('distJsonFileUniqueIDs', mapByText(text))]),
  LoadGameConfigByJsonFile: api(188, [f('jsonFile', text)], [code, opt('jsonFile', text), opt('jsonData', text)]),
  SaveGameConfigByJsonFile: api(190, [f('jsonFile', text), f('jsonData', text)], [code]),
};
