import type { ActionData } from '../protocols/records';

/** An action that does nothing. The editor and the content build start from it to make others. */
export const blankAction = (): ActionData => ({
  actionID: 0,
  replaceID: 0,
  speedXParaValue: 0,
  speedY: 0,
  speedXIceParaValue: 0,
  isUseShield: 0,
  isHideStatus: 0,
  isShowWave: 0,
  isGodStatus: 0,
  isDieStatus: 0,
  collisionStatus: 0,
  totalFrame: 0,
  actionName: '',
  textureName: '',
  arrBindScript: [],
});
