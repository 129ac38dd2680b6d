/** What a card says of itself it does. Each row quotes the words that it tries. */
import { beforeAll, expect, it } from 'vitest';
import { FIGHTER_IDS, type FighterName, FOOD_IDS, type FoodName, foodName, type MouseName } from '../../content/cast';
import { TALENT_TERMS } from '../../content/tables/growth';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { NullCard } from '../../src/define';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { loss, stage } from './spectator';

beforeAll(loadDemoTables);

const [DAY, NIGHT] = [10101, 10106];
const SHOOTERS: FoodName[] = ['xiaolong', 'egg', 'tangyuan', 'anise'];
const SHIELDED: MouseName[] = ['thimble', 'wok', 'domino'];

/** A field on which everybody is as strong as his table says. */
const field = (mapId = DAY) => stage(mapId, { star: 0 });

const TEXTS: [FighterName, words: string, keep: () => void][] = [
  [
    'chestnut',
    '三乘三格寸毛不留',
    () => {
      const { f, put, meet } = field();
      const mice = SHIELDED.flatMap((mouse, i) => [3, 4, 5].map((column) => meet(mouse, column, 2 + i)));
      put('chestnut', 4, 3);
      f.until(() => mice.every((mouse) => mouse.isDie()), 3);
    },
  ],
  [
    'flourBag',
    '整袋扑上去',
    () => {
      for (const mouse of SHIELDED) {
        const { f, put, meet } = field();
        const victim = meet(mouse, 5, 0);
        put('flourBag', 4, 0);
        f.until(() => victim.isDie(), 5);
      }
    },
  ],
  [
    'noodle',
    '每烫跑一只老鼠，还能捞回一朵灶火',
    () => {
      const { f, put, meet } = field();
      const mice = [3, 5, 7].flatMap((column) => SHIELDED.map((mouse) => meet(mouse, column, 0)));
      put('noodle', 1, 0);
      f.until(() => mice.every((mouse) => mouse.isDie()), 3);
      expect(f.all('fire')).toHaveLength(mice.length);
    },
  ],
  [
    'hotpot',
    '直飞的弹丸从铜锅上过一遍，就成了加倍疼的火丸子',
    () => {
      for (const shooter of SHOOTERS) {
        const { f, put, meet } = field(NIGHT);
        const { entityModel } = put(shooter, 2, 0);
        put('hotpot', 3, 0);
        meet('wok', 5, 0);
        f.until(() => f.one('fireBall'), 5);
        expect(f.one('fireBall').getRealAttack(), shooter).toBe(2 * entityModel!.getRealAttack());
      }
    },
  ],
  [
    'umbrella',
    '直飞的弹丸够不着，得靠抛的和炸的',
    () => {
      const { f, put, meet } = field();
      const thief = meet('umbrella', 9, 0);
      const cook = put('egg', 1, 0).entityModel!;
      f.until(() => thief.position.x < cook.position.x + 350);
      expect(loss(thief)).toBe(0);
      put('zongzi', 3, 0);
      f.until(() => loss(thief) > 0 && thief.posZ > 0, 6);
    },
  ],
  [
    'umbrella',
    '打跑它，火就还你',
    () => {
      const { f, put, meet } = field();
      put('stove', 3, 0);
      f.until(() => f.one('fire'));
      const purse = f.battle.getSurplusFireValue(1);
      const thief = meet('umbrella', 9, 0);
      f.until(() => thief.distChildEntityModels.size > 0, 8);
      thief.battleData.hp = 0;
      f.until(() => f.battle.getSurplusFireValue(1) === purse + 25, 3);
    },
  ],
];

it.each(TEXTS)('%s: %s', (name, words, keep) => {
  expect(analysesCardConfig.getModelInfoByID(FIGHTER_IDS[name])!.modelDesc).toContain(words);
  keep();
});

it('every food gets the talents that players are told of', () => {
  for (const name of Object.keys(FOOD_IDS) as FoodName[]) {
    const talentsAt = (level: number) => {
      const card = { ...NullCard, cardId: Number(FOOD_IDS[name]), level };
      const { randAttr1, randAttr3 } = analysesCardConfig.updateCardRandAttr(card, null);
      return [randAttr1, randAttr3].filter((attrId) => attrId > 0).length;
    };
    const most = TALENT_TERMS.includes(foodName(name)) ? 1 : 2;
    expect([talentsAt(6), talentsAt(7), talentsAt(11)], name).toEqual([0, 1, most]);
  }
});
