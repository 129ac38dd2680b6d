/** What a tap on a house or a townsperson opens, by asset name. */
import { formMgr, type Place } from '../../core/formMgr';
import { NPC_GUIDE_STEP } from '../../data/guide';
import { CHAPTER_ID, MAP_TYPE } from '../../define';
import { COMPOSE_TYPE, FormPath, RECHARGE_TAB, TRADE_TAB } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';
import { baseTips } from '../../dialog/messageBox';

export const CHIEF = '0x60000007';
const WITCH = '0x60000003';
const FIRE_GIRL = '0x60000008';
const VOLCANO = '0x60000000';
const SNOW_CASTLE = '0x61000000';

/** Figures that turn towards the player. */
export const TOWNSPEOPLE: readonly string[] = [WITCH, CHIEF, FIRE_GIRL];
/** Painted on the town's background: these can be tapped but have no figure of their own. */
export const LANDMARKS: readonly string[] = [VOLCANO, SNOW_CASTLE];

const ABOUT_PETS =
  '村长说:宠物,先把宠物系统改版，正在紧急制作中，后续它们将变成与我们一同并肩作战的小伙伴哦！让我们一起期待吧';

export const TAPS: Record<string, ((assetName: string) => unknown) | undefined> = {
  [WITCH]: talkTo,
  [CHIEF]: talkTo,
  [FIRE_GIRL]: talkTo,
  [VOLCANO]: () => leadTo(FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO),
  [SNOW_CASTLE]: () => leadTo(FormPath.VOLCANO_FORM, MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE),
  '0x60000001': () => leadTo(FormPath.DEMONIC_FORM),
  '0x60000005': () => baseTips.openView(ABOUT_PETS),
};

/** Houses that open their door first, and the screen behind it. `leadTo` lets a player in once he has unlocked it. */
export const DOORS: Record<string, Place | undefined> = {
  '0x60000010': [FormPath.MARRY_FORM],
  '0x60000009': [FormPath.GUILD_FORM],
  '0x60000002': [FormPath.COMPOSE_FORM, COMPOSE_TYPE.CARD_LEVEL],
  '0x60000011': [FormPath.SHOP_FROM, RECHARGE_TAB],
  '0x60000006': [FormPath.MAGIC_TOWER_FORM],
  '0x60000004': [FormPath.TRADE_FORM, TRADE_TAB.MARKET],
};

export async function talkTo(assetName: string): Promise<void> {
  const form = await formMgr.openFormPath(FormPath.NPC_FORM);
  await form?.updateForm(assetName, NPC_GUIDE_STEP.GUIDE_STEP_0);
}
