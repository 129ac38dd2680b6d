/** What a card says of itself it does. Each row quotes the words that it tries. */
import { beforeAll, expect, it } from 'vitest';
import {
  FIGHTER_IDS,
  type FighterName,
  FOOD_IDS,
  type FoodName,
  foodName,
  MOUSE_IDS,
  type MouseName,
} from '../../content/cast';
import { TALENT_TERMS } from '../../content/tables/growth';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { CARD_RAND_ATTR, NullCard, RAND_ATTR_TYPE } from '../../src/define';
import type { CardRandAttr } from '../../src/protocols/records';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { loss, stage } from './spectator';

// Vitest runs this before the first test, but TEXTS below is built earlier, while the module
// loads. Its rows therefore leave all work on fields to their functions.
beforeAll(loadDemoTables);

const [DAY, NIGHT] = [10101, 10106];
const SHOOTERS: FoodName[] = ['xiaolong', 'egg', 'tangyuan', 'anise'];
const SHIELDED: MouseName[] = ['thimble', 'wok', 'domino'];

/** A field on which everybody is as strong as his table says. */
const onField = (mapId = DAY) => stage(mapId, { star: 0 });

/**
 * Each keep plays its own battle on a new field, so rows share no state. A row that ends in
 * field.until has no other check, so that wait itself has to fail when its condition stays false.
 */
const TEXTS: [FighterName, words: string, keep: () => void][] = [
  [
    'chestnut',
    '三乘三格寸毛不留',
    () => {
      const { field, put, meet } = onField();
      // The nine mice fill columns 3 to 5 of rows 2 to 4, one kind to a row. The card at column 4,
      // row 3 is thus the centre of the square, and the corners show its full reach.
      const mice = SHIELDED.flatMap((mouse, i) => [3, 4, 5].map((column) => meet(mouse, column, 2 + i)));
      put('chestnut', 4, 3);
      field.until(() => mice.every((mouse) => mouse.isDie()), 3);
    },
  ],
  [
    'chestnut',
    '落地就炸',
    () => {
      // Every card gets a new field, so that no blast can profit from damage that an earlier one
      // did.
      for (const blast of ['chestnut', 'flourBag', 'noodle'] as const) {
        const { field, put, meet } = onField();
        const car = meet('racer', 5, 0);
        put(blast, 4, 0);
        field.until(() => car.isDie(), 3);
      }
    },
  ],
  [
    'flourBag',
    '整袋扑上去',
    () => {
      for (const mouse of SHIELDED) {
        const { field, put, meet } = onField();
        const victim = meet(mouse, 5, 0);
        put('flourBag', 4, 0);
        field.until(() => victim.isDie(), 5);
      }
    },
  ],
  [
    'noodle',
    '每烫跑一只老鼠，还能捞回一朵火苗',
    () => {
      const { field, put, meet } = onField();
      // Three mice of different kinds stand in each of columns 3, 5 and 7, all in row 0, so the
      // card at column 1 has to reach along its row.
      const mice = [3, 5, 7].flatMap((column) => SHIELDED.map((mouse) => meet(mouse, column, 0)));
      put('noodle', 1, 0);
      field.until(() => mice.every((mouse) => mouse.isDie()), 3);
      // One fire for each of the nine mice. No stove stands on this field that could add to the
      // count.
      expect(field.all('fire')).toHaveLength(mice.length);
    },
  ],
  [
    'hotpot',
    '直飞的弹丸从铜锅上过一遍，就成了加倍疼的火丸子',
    () => {
      for (const shooter of SHOOTERS) {
        const { field, put, meet } = onField(NIGHT);
        // The shooter, the hotpot and the target stand in row 0 at columns 2, 3 and 5, so a shot
        // has to cross the hotpot before it can reach the mouse.
        const { entityModel } = put(shooter, 2, 0);
        put('hotpot', 3, 0);
        meet('wok', 5, 0);
        field.until(() => field.one('fireBall'), 5);
        // The expected attack is read from the shooter itself, and the shooter's name is the
        // message, since the loop would otherwise not tell which one failed.
        expect(field.one('fireBall').getRealAttack(), shooter).toBe(2 * entityModel!.getRealAttack());
      }
    },
  ],
  [
    'umbrella',
    '直飞的弹丸够不着，得靠抛的和炸的',
    () => {
      const { field, put, meet } = onField();
      const thief = meet('umbrella', 9, 0);
      const cook = put('egg', 1, 0).entityModel!;
      // A column is 70 wide, so 350 is five columns. The mouse starts eight columns from the egg
      // and has to come three nearer before its loss is read.
      field.until(() => thief.position.x < cook.position.x + 350);
      expect(loss(thief)).toBe(0);
      put('zongzi', 3, 0);
      // Both conditions must hold in the same frame: the mouse is hurt while its posZ is still
      // above 0, not after it has come down.
      field.until(() => loss(thief) > 0 && thief.posZ > 0, 6);
    },
  ],
  [
    'umbrella',
    '打跑它，火就还你',
    () => {
      const { field, put, meet } = onField();
      put('stove', 3, 0);
      field.until(() => field.one('fire'));
      // The purse is read before the thief enters, so that the refund is measured against the sum
      // before the theft.
      const purse = field.battle.getSurplusFireValue(1);
      const thief = meet('umbrella', 9, 0);
      // The thief must hold something before its hp is set to 0, or there would be nothing to give
      // back.
      field.until(() => thief.distChildEntityModels.size > 0, 8);
      thief.battleData.hp = 0;
      field.until(() => field.battle.getSurplusFireValue(1) === purse + 25, 3);
    },
  ],
  [
    'tofu',
    '捂着鼻子往后退',
    () => {
      const { field, put, meet } = onField();
      // The second mouse starts in the same column but in row 4, away from the tofu in row 0. It
      // shows where an undisturbed mouse would be; mice walk towards smaller x, so a larger x
      // means farther back.
      const [pushed, free] = [meet('thimble', 5, 0), meet('thimble', 5, 4)];
      put('tofu', 1, 0);
      field.until(() => pushed.position.x > free.position.x + 50, 8);
    },
  ],
  [
    'zongzi',
    '越过顶针盾牌，正中老鼠脑门',
    () => {
      const { field, put, meet } = onField();
      const mice = SHIELDED.map((mouse, row) => meet(mouse, 6, row));
      for (const row of mice.keys()) put('zongzi', 1, row);
      // loss gives a number, and every takes 0 as false, so this waits until no mouse is left
      // unhurt.
      field.until(() => mice.every(loss), 6);
    },
  ],
  [
    'bun',
    '落点周围谁也躲不开',
    () => {
      const { field, put, meet } = onField();
      const mice = [0, 1, 2].map((row) => meet('scout', 6, row));
      // The only card stands in row 1, so the mice in rows 0 and 2 can be hurt only by what
      // spreads from it.
      put('bun', 1, 1);
      field.until(() => mice.every(loss), 6);
    },
  ],
  [
    'shrimp',
    '水里天上都够得着',
    () => {
      const { field, put, meet } = onField();
      const mice = [meet('umbrella', 8, 0), meet('cork', 8, 4)];
      put('shrimp', 1, 1);
      field.until(() => mice.every(loss), 30);
    },
  ],
  [
    'ice',
    '打中的老鼠走一步停一步',
    () => {
      const { field, put, meet } = onField();
      const [chilled, free] = [meet('scout', 8, 0), meet('scout', 8, 4)];
      put('ice', 1, 0);
      // 35 is half a column: the free mouse has to gain that much on the chilled one, which
      // started level with it.
      field.until(() => free.position.x < chilled.position.x - 35, 10);
    },
  ],
  [
    'teapot',
    '周围一圈同伴攻击提高三成，冒的火苗也旺三成',
    () => {
      const { field, put } = onField();
      // Seen from the teapot at column 2, row 1, the egg at column 1, row 0 touches it by a
      // corner, as does the stove at column 3, row 2. The other egg is two columns away, just
      // outside the ring.
      const [cook, far] = [put('egg', 1, 0), put('egg', 4, 1)].map((one) => one.entityModel!);
      // Has to be read before the teapot is put, as it is the measure for both eggs afterwards.
      const usual = cook!.getRealAttack();
      put('stove', 3, 2);
      put('teapot', 2, 1);
      field.until(() => cook!.getRealAttack() > usual, 3);
      expect([cook!.getRealAttack(), far!.getRealAttack()]).toEqual([1.3 * usual, usual]);
      // A fire's worth is read as its attack: 25 becomes 1.3 * 25 = 32.5.
      field.until(() => field.all('fire').some((fire) => fire.getRealAttack() === 1.3 * 25), 20);
    },
  ],
  [
    'domino',
    '前后来的子弹都先打在牌上',
    () => {
      const { field, put, meet } = onField();
      const mouse = meet('domino', 4, 1);
      put('xiaolong', 1, 1);
      put('anise', 6, 1);
      field.until(() => mouse.battleData.shieldHp < 2500, 30);
      expect(loss(mouse)).toBe(0);
    },
  ],
  [
    'spring',
    '遇到第一道墙，蹦一下就过去了',
    () => {
      const { field, put, meet } = onField();
      const wall = put('mooncake', 4, 0).entityModel!;
      const mouse = meet('spring', 6, 0);
      // 40 is more than half a column of 70, so the mouse has left the middle of the wall's cell
      // behind. An unhurt wall then shows that it did not bite its way through.
      field.until(() => mouse.position.x < wall.position.x - 40, 12);
      expect(loss(wall)).toBe(0);
    },
  ],
  [
    'yarn',
    '小老鼠啃四十口，它一拳就够',
    () => {
      const bitten = (['scout', 'yarn'] as const).map((mouse) => {
        const { field, put, meet } = onField();
        const wall = put('mooncake', 4, 0).entityModel!;
        meet(mouse, 5, 0);
        // Stops at the first frame with damage, so that the first bites are compared and not the
        // sums of many.
        field.until(() => loss(wall) > 0, 20);
        return loss(wall);
      });
      expect(bitten[1]).toBe(40 * bitten[0]!);
    },
  ],
  [
    'drummer',
    '满场老鼠都回一口血',
    () => {
      const { field, meet } = onField();
      meet('drummer', 9, 0);
      const hurt = meet('wok', 9, 4);
      // The wound is made by hand, four rows away from the drummer. Any loss below 300 then means
      // that hp came back.
      hurt.battleData.hp -= 300;
      field.until(() => loss(hurt) < 300, 12);
    },
  ],
  [
    'flourBag',
    '等老鼠到了跟前',
    () => {
      // Holds for a floating mouse too: players whom it has beaten are told to use a flour bag.
      const { field, put, meet } = onField();
      const thief = meet('umbrella', 9, 0);
      put('flourBag', 5, 0);
      field.until(() => thief.isDie(), 20);
      // The mouse walks towards smaller x, so an x beyond the middle of the bag's cell means that
      // it fell before it got there.
      expect(thief.position.x).toBeGreaterThan(field.battle.grid.getGridPos(5, 0).x);
    },
  ],
  [
    'candle',
    '隔着四格就甩蜡油',
    () => {
      const { field, put, meet } = onField();
      const wall = put('mooncake', 2, 0).entityModel!;
      const mouse = meet('candle', 9, 0);
      field.until(() => loss(wall) > 0, 40);
      // Read in the frame of the first damage: the distance has to exceed 4 * 70 = 280.
      expect((mouse.position.x - wall.position.x) / 70).toBeGreaterThan(4);
    },
  ],
  [
    'marshal',
    '弹丸打不穿，只怕炸',
    () => {
      const { field, put, meet } = onField();
      put('egg', 2, 2);
      const marshal = meet('marshal', 8, 2);
      field.until(() => marshal.battleData.beAttackedCount > 1);
      const isInPot = () => marshal.actionData?.isGodStatus === 1;
      // The state is checked before each blast, so the pot has to withstand the first one without
      // loss. Only after the second may it be gone, which the wait after the loop asks for.
      for (let blasts = 0; blasts < 2; blasts++) {
        expect([isInPot(), loss(marshal)]).toEqual([true, 0]);
        put('chestnut', marshal.column, marshal.row);
        field.wait(3);
      }
      field.until(() => !isInPot(), 2);
    },
  ],
  [
    'marshal',
    '满桌的菜都打盹，刚上桌的才醒着',
    () => {
      const { field, put, meet } = onField();
      const early = put('egg', 2, 0).entityModel!;
      meet('marshal', 8, 2);
      field.until(() => early.battleData.sleepTime > 0);
      // Put only once the first egg sleeps, so that it was not on the table when the sleep began.
      const late = put('egg', 2, 1).entityModel!;
      field.wait(1);
      expect([early, late].map(({ battleData }) => battleData.sleepTime > 0)).toEqual([true, false]);
    },
  ],
];

it.each(TEXTS)('%s: %s', (name, words, keep) => {
  // Comes first, so that a card whose description no longer holds the quoted words fails here,
  // whatever the battle does.
  expect(analysesCardConfig.getModelInfoByID(FIGHTER_IDS[name])!.modelDesc).toContain(words);
  keep();
});

it('every card gets the talents that players are told of', () => {
  const talentsAt = (modelID: string, level: number) => {
    const card = { ...NullCard, cardId: Number(modelID), level };
    const { randAttr1, randAttr3 } = analysesCardConfig.updateCardRandAttr(card, null);
    return [randAttr1, randAttr3].filter((attrId) => attrId > 0).length;
  };
  for (const name of Object.keys(FOOD_IDS) as FoodName[]) {
    const most = TALENT_TERMS.includes(foodName(name)) ? 1 : 2;
    // Levels 6 and 7 lie on both sides of the first talent, and 11 shows the full number: one for
    // foods named in TALENT_TERMS, two for the rest.
    expect(
      [6, 7, 11].map((level) => talentsAt(FOOD_IDS[name], level)),
      name,
    ).toEqual([0, 1, most]);
  }
  for (const modelID of Object.values(MOUSE_IDS)) expect(talentsAt(modelID, 11)).toBe(0);
});

it('买一送一 doubles the shots of every card that can have it', () => {
  const foods = (Object.keys(FOOD_IDS) as FoodName[]).filter(
    (name) => analysesCardConfig.getCardInfoByID(FOOD_IDS[name])!.randAttrType === RAND_ATTR_TYPE.ATTACK_CARD,
  );
  for (const food of foods) {
    const shotsWith = (distRandAttrs: Record<number, CardRandAttr>) => {
      const { field, put, meet } = onField(NIGHT);
      // The talent is written into the card's data before the card is put, so the food has it from
      // its first shot.
      Object.assign(field.battle.getBattleCardDataByID(1, FOOD_IDS[food])!, { distRandAttrs });
      put(food, 2, 0);
      // The extra hp keeps the target standing for the whole eight seconds; both counts need the
      // same time under fire.
      meet('wok', 5, 0).addFullHp(1e6);
      // A bullet stays in the list for many frames. The set counts its unique id once, however
      // often the loop meets it.
      const shots = new Set<number>();
      for (let frame = 0; frame < 8 * 15; frame++) {
        field.wait(1 / 15);
        for (const { baseModelUniqueID } of field.battle.lists.arrBulletModelList) shots.add(baseModelUniqueID);
      }
      return shots.size;
    };
    const usual = shotsWith({});
    // Without this a food that never fires would pass, as 0 is twice 0.
    expect(usual, food).toBeGreaterThan(0);
    expect(shotsWith({ [CARD_RAND_ATTR.BULLET_DOUBLE]: { attrLevel: 1, value1: 100, value2: 30 } }), food).toBe(
      2 * usual,
    );
  }
});
