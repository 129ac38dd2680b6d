/*
 * Lays out the voting popup: a stage with the ballot box and four buttons on the left, the list of
 * candidates on the right. The names given to the buttons and the list are those of the fields
 * that `StrategyVoteForm` uses.
 */
import { button, column, POPUP, panel, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { StrategyVoteForm } from './StrategyVoteForm';

const WAY = { kind: 'secondary', width: 200 } as const;

export default prefab(StrategyVoteForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '攻略投票', close: 'closeBtn' }, [
    stage(ui, { size: [260, 568], color: '#8763B5', focus: [0, 130], at: [-432, -8] }, [
      ui.plain({ sprite: 'image/form/strategy/ballot_box', at: [0, 128] }),
      column(ui, { at: [0, -148] }, [
        button(ui, 'rankAwardBtn', { ...WAY, text: '征集排行奖励' }),
        button(ui, 'dailyVoteBtn', { ...WAY, text: '每日投票' }),
        button(ui, 'dailyActivityBtn', { ...WAY, text: '每日活动' }),
        button(ui, 'dailyGiftBtn', { ...WAY, text: '每日礼包' }),
      ]),
    ]),
    ui.scrollList('voteScrollViewNode', { size: [846, 568], at: [134, -8] }),
  ]),
);
