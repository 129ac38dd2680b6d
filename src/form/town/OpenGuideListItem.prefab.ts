/*
 * Lays out a list row with two alternative contents in the same place, `formNode` for a feature
 * and `autoNode` for an automatic battle. `OpenGuideListItem` shows one and hides the other.
 */
import { button, HEADING, IN_BAR, LEFT, label, listRow, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { OpenGuideListItem } from './OpenGuideListItem';

const WIDTH = 656;
const ICON = [-280, 0] as const;
const BUTTON = { at: [240, 0], width: 140 } as const;
/**
 * Titles start at x = -236, so 390 lets them reach 154, just short of the button's left edge at
 * 240 - 70 = 170.
 */
const TITLE = { ...HEADING, ...LEFT, maxWidth: 390 };

export default prefab(OpenGuideListItem, { size: [WIDTH + 4, 92] }, (ui) => [
  listRow(ui, WIDTH),
  ui.node('formNode', {}, [
    ui.sprite('openIconSprite', { at: ICON }),
    label(ui, 'openDescLabel', { ...TITLE, at: [-236, 17] }),
    progressBar(ui, 'openProgressBar', { width: 380, at: [-46, -18] }, [label(ui, 'progressLabel', IN_BAR)]),
    button(ui, 'gotoFormBtn', { ...BUTTON, text: '立即前往', kind: 'secondary' }),
  ]),
  ui.node('autoNode', {}, [
    ui.plain({ sprite: 'image/icon/speed', at: ICON }),
    label(ui, 'autoDescLabel', { ...TITLE, at: [-236, 0] }),
    button(ui, 'autoBtn', { ...BUTTON, text: '自动战斗' }),
  ]),
]);
