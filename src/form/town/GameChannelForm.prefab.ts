/*
 * Lays out the popup for changing lines: a titled panel with the areas and their lines in two
 * lists, whose names match the fields of GameChannelForm.
 */
import { POPUP, panel } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { areaPicker } from '../group/look';
import { GameChannelForm } from './GameChannelForm';

export default prefab(GameChannelForm, POPUP, (ui) =>
  panel(
    ui,
    { size: [900, 560], title: '游戏频道', titleName: 'formTitleLabel', close: 'closeBtn' },
    areaPicker(ui, 'areaScrollViewNode', 'channelScrollViewNode', [
      quiet('search', '先在左边挑一组线路', '灯笼点上了，随时可以换一条线'),
    ]),
  ),
);
