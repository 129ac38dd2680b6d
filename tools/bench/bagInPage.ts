/** Runs in the browser: fills the player's bag, and does to it what the bench times. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { formMgr } from '../../src/core/formMgr';
import { MathUtil } from '../../src/core/mathUtil';
import { news } from '../../src/core/news';
import { activityServerData } from '../../src/data/activityServerData';
import { cardServerData } from '../../src/data/cardServerData';
import { propServerData } from '../../src/data/propServerData';
import { MODEL_TYPE, NullCard, PROP_SUBTYPE, PROP_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { game } from '../../src/engine';

const FIRST_PROP = 0x15000000;
const nextFrame = () => new Promise<void>((resolve) => game.once('after-draw', resolve));

/** Gives the player 500 props, half of them materials, and 400 cards. All slots are bought. */
export function stock(): void {
  const looks = Object.values(analysesPropConfig.getPropInfos());
  for (let i = 0; i < 500; i++) {
    const propID = MathUtil.dec2hex(FIRST_PROP + i);
    const subType = i % 2 ? PROP_SUBTYPE.SPICE : PROP_SUBTYPE.COMMON_TYPES;
    analysesPropConfig.distPropInfos[propID] = {
      ...looks[i % looks.length]!,
      propID,
      propType: PROP_TYPE.PROP,
      subType,
    };
    propServerData.updatePropDataList([{ propsId: FIRST_PROP + i, propsCount: i + 2 }], []);
  }
  const foods = Object.values(analysesCardConfig.getCardInfos()).filter(
    ({ modelType }) => modelType === MODEL_TYPE.CARD,
  );
  const card = (i: number) => ({
    ...NullCard,
    uniqueId: `card-${i}`,
    cardId: foods[i % foods.length]!.cardId,
    level: i % 13,
  });
  cardServerData.setCardDataList(Array.from({ length: 400 }, (_, i) => card(i)));
  Object.assign(activityServerData.getAwardData()!, {
    cardGridCount: 350,
    materialGridCount: 140,
    propsGridCount: 180,
  });
}

export async function close(): Promise<void> {
  formMgr.closeFormPath(FormPath.BAG_FORM);
  await nextFrame();
}

/** Opens the bag, up to the first frame that shows the cells, the panel and the currencies. */
export async function open(tab: number): Promise<void> {
  const bag = (await formMgr.openFormPath(FormPath.BAG_FORM, tab))!;
  while (!bag.tips.current || !formMgr.checkFormIsShowing(FormPath.CURRENCY_VIEW)) await nextFrame();
  await nextFrame();
}

/** Changes the number of the selected prop, so that its panel is drawn anew too. */
export async function push(times: number): Promise<void> {
  for (let i = 0; i < times; i++) await pushOne();
}

export async function rest(frames: number): Promise<void> {
  for (let i = 0; i < frames; i++) await nextFrame();
}

async function pushOne(): Promise<void> {
  const { propsCount } = propServerData.getPropDataById(FIRST_PROP);
  propServerData.updatePropDataList([{ propsId: FIRST_PROP, propsCount: propsCount + 1 }], []);
  news.note('logic/notify/NotifyUpdatePropDataList');
  await nextFrame();
}
