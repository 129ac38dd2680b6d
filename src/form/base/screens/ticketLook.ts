/** The shared look of the screens of modes with daily tickets. Each has its own picture, placed at `SCENE`. */
import {
  button,
  COLOR,
  FONT,
  featureButton,
  HEADING,
  LEFT,
  label,
  onPicture,
  plate,
  RIGHT,
  section,
  text,
} from '../../../components/kit';
import type { Entry, Ui } from '../../../engine';
import { TicketScreen } from './TicketScreen';

export const SCENE = { size: [760, 520], at: [-180, -8] } as const;

interface Captions {
  rank: string;
  daily: string;
  start: string;
}

/** The parts of a `TicketScreen`. Put them after the picture; 344 x 340 at (388, 82) stays free for the drops. */
export function ticketControls<C extends TicketScreen>(own: Ui<C>, { rank, daily, start }: Captions): Entry[] {
  const ui = own.for<TicketScreen>(TicketScreen);
  return [
    plate(ui, { size: [408, 94], at: [-342, 199] }, [
      featureButton(ui, 'rankAwardBtn', { icon: 'rank', text: rank, at: [-150, 5] }),
      featureButton(ui, 'dailyActivityBtn', { icon: 'task', text: daily, at: [-50, 5] }),
      featureButton(ui, 'dailyRechargeGiftBtn', { icon: 'gift', text: '每日礼包', at: [50, 5] }),
      featureButton(ui, 'activityExchangeBtn', { icon: 'shop', text: '活动兑换', at: [150, 5] }),
    ]),
    plate(ui, { size: [280, 48], at: [46, 220] }, [
      label(ui, 'mapNameLabel', { ...onPicture(FONT.name), color: COLOR.yolk, maxWidth: 256 }),
    ]),
    section(ui, { size: [344, 92], at: [388, -142] }, [
      ui.node('costPassCountNode', { size: [72, 72], at: [-120, 0] }),
      text(ui, '每日通关次数', { ...LEFT, bold: true, at: [-70, 0] }),
      label(ui, 'dailyPassCountLabel', { ...HEADING, ...RIGHT, fontSize: FONT.page, maxWidth: 90, at: [148, 0] }),
    ]),
    button(ui, 'startBattleBtn', { text: start, look: 'l', width: 340, at: [388, -234] }),
  ];
}
