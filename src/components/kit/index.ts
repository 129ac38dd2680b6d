/**
 * The kit for prefabs. A screen names its parts and places them; only the kit decides how they look:
 *
 *     export default prefab(BagForm, POPUP, (ui) => [
 *       ...panel(ui, { size: [900, 560], title: '我的背包', close: 'closeBtn' }),
 *       button(ui, 'useBtn', { text: '使用', at: [300, -200] }),
 *     ]);
 */
export { ButtonLook, setButtonKind, setGrey } from './ButtonLook';
export { startCountdown, stopCountdown } from './Countdown';
export * from './controls';
export * from './frames';
export * from './layout';
export { type ButtonKind, type ButtonSize, COLOR, FONT, legible, type Pair, picture } from './look';
export { Strips } from './Strips';
export * from './signs';
export * from './texts';
export { Unseen, unseen } from './Unseen';
