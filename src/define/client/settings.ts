/**
 * Agreement links of the welcome and settings screens. By `type` and `aids`, the page of the agreements knows which one to
 * show.
 */
export const ARR_AGREEMENT_FORM = [
  { agreementName: '《Vexa游戏用户协议》', type: 1, aids: 11 },
  { agreementName: '《Vexa游戏隐私政策》', type: 2, aids: 12 },
  { agreementName: '《儿童隐私保护政策》', type: 2, aids: 10 },
];

/** Agreement links on hosts that show the agreements from texts inside the game (`hasOwnAgreements`). */
export const ARR_GAME_PROTOCOL_FORM = [
  { agreementName: '《游戏用户协议》', type: 'protocol', typeName: '用户协议' },
  { agreementName: '《游戏隐私政策》', type: 'privacy', typeName: '隐私政策' },
];

/** Switches of the settings screen, by the keys of the player's settings. They are labelled by `set_limit_1` and so on. */
export const ARR_SET_UP_LIMIT_DATA_LIST = [
  { id: '1', desc: '' },
  { id: '2', desc: '' },
  { id: '3', desc: '' },
  { id: '4', desc: '' },
  { id: '5', desc: '' },
  { id: '6', desc: '隐藏所有子弹' },
  { id: '7', desc: '隐藏组队子弹' },
];

/** Official registration numbers on the settings screen. Each operator of the game enters its own. */
export const ICP_LIST = [{ id: '1', desc: '' }];
