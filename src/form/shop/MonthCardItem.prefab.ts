/*
 * Lays out the tab of month cards: four places for cards, and below them a strip with the rules
 * and the button for the daily awards.
 */
import { button, COLOR, FONT, LEFT, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { MonthCardItem } from './MonthCardItem';

const RULES =
  '月卡周卡季卡,每种卡每天限购一次,有限期期间重复购买时间累加，有限期时间为当前购买时间叠加，各种卡可以叠加重复购买。';

/**
 * Cards 208 wide at steps of 215 leave gaps of 7 and take 3 * 215 + 208 = 853 in all, about as
 * wide as the strip below.
 */
export default prefab(MonthCardItem, {}, (ui) => [
  stage(ui, { size: [888, 568], color: COLOR.rim }, [
    ui.slots('monthCardGridNode', 4, { size: [208, 436], stepX: 215, at: [0, 50] }),
    section(ui, { size: [854, 92], light: true, at: [0, -223] }, [
      text(ui, RULES, { ...LEFT, fontSize: FONT.note, lineHeight: 28, wrapWidth: 640, at: [-405, 0] }),
      button(ui, 'dailyAwardBtn', { text: '每日奖励', kind: 'secondary', at: [330, 0] }),
    ]),
  ]),
]);
