/*
 * Lays out the popup for ranking awards: a banner with fixed text above a scrolling list. The node
 * names closeBtn and awardScrollViewNode match the fields that RankAwardDataForm uses, so rename
 * them together.
 */
import { POPUP, panel } from '../../components/kit';
import { fitted, quiet } from '../../components/list';
import { prefab } from '../../engine';
import { banner } from '../activity/look';
import { RankAwardDataForm } from './RankAwardDataForm';

const TIP = '每周四人本,一周竞赛，无尽挑战排行奖励,排行奖励发放';

export default prefab(RankAwardDataForm, POPUP, (ui) =>
  panel(ui, { size: [948, 640], at: [0, -26], title: '各类排行奖励', close: 'closeBtn' }, [
    banner(ui, { art: 'laurels', at: [0, 212], title: '榜上有名，领赏啦', note: TIP, noteWidth: 290 }),
    ui.scrollList('awardScrollViewNode', {
      size: [892, 438],
      at: [0, -75],
      with: [fitted(), quiet('queue', '暂无奖励,参与四人本，一周竞赛，无尽挑战可获得排行奖励')],
    }),
  ]),
);
