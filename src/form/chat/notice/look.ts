/*
 * Builds the layouts of marquee notices, which differ only in their icons and the colour of their
 * words.
 */
import { COLOR, FONT, LEFT, label, picture } from '../../../components/kit';
import { prefab } from '../../../engine';
import { SystemNotice } from './SystemNotice';

const ICON = 28;

/** A notice for the marquee. Its icons are before the words. */
export const noticePrefab = (color: string, icons: readonly string[]) =>
  prefab(SystemNotice, { size: [0, 36], anchor: [0, 0.5] }, (ui) => {
    // Both labels start 8 beyond the icons: at 36 for one icon, at 92 for three.
    // `updateSystemNotice` later moves the words behind the name.
    const style = { ...LEFT, fontSize: FONT.body, at: [icons.length * ICON + 8, 0] } as const;
    return [
      ...icons.map((sprite, i) => ui.plain({ sprite, size: [ICON, ICON], at: [(i + 0.5) * ICON, 0] })),
      label(ui, 'roleNameLabel', { ...style, bold: true, color: COLOR.yolk }),
      label(ui, 'messageLabel', { ...style, color }),
    ];
  });

export const upgradePrefab = (color: string, stars: number) =>
  noticePrefab(color, Array(stars).fill(picture('star_on')));
