/*
 * Lays out the panel of awards, with the button for deleting in the strip on top and, in the space
 * `BELOW_STRIP`, the scroll list that `GuildAwardItem` fills.
 */
import { button } from '../../../components/kit';
import { quiet } from '../../../components/list';
import { prefab } from '../../../engine';
import { PANEL } from '../look';
import { GuildAwardItem } from './GuildAwardItem';
import { BELOW_STRIP, topStrip } from './look';

export default prefab(GuildAwardItem, { size: PANEL }, (ui) => [
  topStrip(ui, { icon: 'chest', title: '活动奖励', note: '公会赛季奖励,每天排行奖励,每月贡献奖励' }, [
    button(ui, 'deleteBtn', { text: '一键删除', kind: 'secondary', at: [353, 0] }),
  ]),
  ui.scrollList('awardListNode', {
    ...BELOW_STRIP,
    with: [quiet('steamer', '还没有奖励，榜单结算后送到这里', '就这些了，下一笼还在蒸')],
  }),
]);
