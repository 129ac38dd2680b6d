/*
 * Plays short battles and watches what happens in them. A table pairs each figure with the
 * behaviour that sets it apart, and each row gets a fresh battle on the demonstration map of that
 * figure, with the local dice fixed at 0. A second group puts cards by hand on real stages and
 * checks what ground, night, snow and holes do to them. The tables have to be loaded before the
 * first battle starts, and the checks read live models, so the order of waits within a test
 * matters.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { demoMapID, type FighterName, HIGHER_FORMS, THINGS } from '../../content/cast';
import { SECOND_CHAPTER } from '../../content/tables/battle/stages/ovenHeights';
import { enemyInfo } from '../../content/tables/battle/waves';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { BATTLE_CODE, CUSTOM_STATUS } from '../../src/define';
import { MiniBattleLogicControl } from '../../src/scene/battle/control/MiniBattleLogicControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { runLogicFrame } from '../../tools/battles/stage';
import { Field, loss, stage } from './spectator';

beforeAll(loadDemoTables);

/**
 * Counts lanes, not models. A lane is 70 high and y is rounded to the nearest one, so models at y
 * 140 and 150 both give 2 and count as one lane.
 */
const rowsOf = (models: EntityModel[]) => new Set(models.map(({ position }) => Math.round(position.y / 70))).size;

/**
 * Runs one logic frame before handing over the field, so a check that does not wait sees the state
 * after the first frame. Events are dropped, and localRandom gives 0 on each call, so that choices
 * drawn from it repeat from run to run.
 */
function demonstration(mapId: number): Field {
  const battle = new MiniBattleLogicControl({ emit: () => {}, localRandom: () => 0 });
  battle.initBattleData(1, mapId);
  battle.addMapFixedEntityData();
  battle.startLogicBattle();
  runLogicFrame(battle);
  return new Field(battle);
}

/** Makes a boss live long enough to show all that he can do. */
function unbeatable(field: Field, name: FighterName): EntityModel {
  const boss = field.one(name);
  boss.addFullHp(1e7);
  return boss;
}

/**
 * The first two entries of a row are read together as the test title, such as "egg shoots twice at
 * a time". The function gets a field of its own, so rows cannot disturb each other.
 */
const JOBS: [FighterName, string, (field: Field) => void][] = [
  [
    'egg',
    'shoots twice at a time',
    (field) => {
      field.until(() => field.all('yolk').length > 0);
      // The first wait ends as soon as a yolk is out. The second has a short limit, so that the
      // pair must belong to one burst and not to two separate shots.
      field.until(() => field.all('yolk').length === 2, 0.4);
    },
  ],
  [
    'hotpot',
    'doubles the shots that pass it',
    (field) => {
      field.until(() => field.one('fireBall'));
      expect(field.one('fireBall').getRealAttack()).toBe(2 * field.one('xiaolong').getRealAttack());
    },
  ],
  [
    'steamer',
    'takes the bites for the food inside, and hurts the biter',
    (field) => {
      field.until(() => loss(field.one('steamer')) > 200);
      expect(loss(field.one('xiaolong'))).toBe(0);
      expect(field.one('steamer').getBattleCardHurtBounceAttr()).toBeGreaterThan(0);
    },
  ],
  [
    'lemon',
    'wakes the sleeper, who then shoots into three lanes',
    (field) => {
      // Sleep has to be seen first. Otherwise the next wait, for a field with neither lemon nor
      // sleep mark, would also pass where no sleeper had ever been.
      field.until(
        () => field.one('tangyuan').battleState.customStatus === CUSTOM_STATUS.SLEEP && field.one('sleep'),
        1,
      );
      field.until(() => !field.one('lemon') && !field.one('sleep'), 3);
      // The loss itself serves as the filter: a scout without any loss gives 0 and is left out, so
      // three hurt scouts are needed at the same moment.
      field.until(() => field.all('scout').filter(loss).length === 3, 5);
    },
  ],
  [
    'ricecake',
    'plugs its hole',
    (field) => {
      expect(field.all('hole')).toHaveLength(1);
      field.until(() => !field.one('hole') && !field.one('ricecake'), 3);
    },
  ],
  [
    'anise',
    'throws in eight directions',
    (field) => {
      // The set keeps distinct rotations among the seeds that are in the air together, so two
      // seeds flying the same way count once.
      field.until(() => new Set(field.all('seed').map((seed) => seed.currentRotation)).size === 8, 3);
      field.until(() => field.all('scout').some((scout) => scout.row === 1 && loss(scout) > 0), 3);
    },
  ],
  [
    'noodle',
    'clears its lane and wins fire by it',
    (field) => {
      // The three counts must hold in one and the same frame. Waiting for them one after the other
      // would miss that they belong to a single stroke.
      field.until(
        () => field.all('steam').length === 7 && field.all('charred').length === 3 && field.all('fire').length === 3,
        2,
      );
    },
  ],
  ['shrimp', 'hits in other lanes', (field) => field.until(() => field.all('scout').length === 0, 30)],
  [
    'pepper',
    'shows the hidden',
    (field) => {
      field.until(() => field.one('sock').battleData.hideTime > 0, 1);
      field.until(() => loss(field.one('sock')) > 0 && loss(field.one('pepper')) === 0);
    },
  ],
  [
    'sock',
    'cannot be hit before it bites',
    (field) => {
      field.wait(0.5);
      field.until(() => loss(field.one('mooncake')) > 0);
      // Read right after the first bite shows on the mooncake: up to then the sock must have come
      // through unhurt, and from here on it can be beaten.
      expect(loss(field.one('sock'))).toBe(0);
      field.until(() => !field.one('sock'));
    },
  ],
  [
    'cracker',
    'blows up three lanes, and itself',
    (field) => field.until(() => !field.one('stove') && !field.one('cracker'), 10),
  ],
  [
    'ladder',
    'helps others over a wall, as long as that stands',
    (field) => {
      const wall = field.one('mooncake');
      // Mice walk towards lower x, so a scout more than 30 to the left of the wall has got past
      // it.
      field.until(() => field.one('scout').position.x < wall.position.x - 30);
      expect({ wallLoss: loss(wall), ladders: field.withID(THINGS.ladder.modelID).length }).toEqual({
        wallLoss: 0,
        ladders: 1,
      });
      // Takes the wall's health away directly instead of waiting for bites, since what matters
      // here is that the ladder goes with its wall.
      wall.battleData.hp = 0;
      field.until(() => field.withID(THINGS.ladder.modelID).length === 0, 2);
    },
  ],
  [
    'racer',
    'flattens the first food at a stroke',
    (field) => {
      // Keeps the model, because a lookup by name finds nothing once the stove is gone. Its loss
      // is still 0 at the end: it was removed outright, not worn down.
      const stove = field.one('stove');
      field.until(() => !field.one('stove'), 6);
      expect(loss(stove)).toBe(0);
    },
  ],
  [
    'digger',
    'leaves a tunnel that outlasts him',
    (field) => {
      field.until(() => field.all('hole').length === 2);
      // Of the two linked holes, the one without children is taken as the exit. The digger must
      // then show up in its row, at or to the left of it.
      const exit = field.all('hole').find((hole) => hole.distChildEntityModels.size === 0)!;
      field.until(() => field.one('digger').row === exit.row && field.one('digger').position.x <= exit.position.x, 2);
      field.until(() => !field.one('digger'));
      expect(field.all('hole')).toHaveLength(2);
    },
  ],
  [
    'baron',
    'steals food and calls two at once',
    (field) => {
      unbeatable(field, 'baron');
      field.until(
        () => field.battle.lists.arrCardMiddleModelList.some(({ battleData }) => battleData.dieTime > 0),
        240,
      );
      field.until(() => field.all('scout').length === 2, 240);
    },
  ],
  [
    'empress',
    'freezes several lanes',
    (field) => {
      unbeatable(field, 'empress');
      // Lanes are counted instead of eggs, since several frozen eggs in one lane would not show
      // that the freeze spreads.
      field.until(() => rowsOf(field.all('egg').filter(({ battleData }) => battleData.vertigoTime > 0)) >= 2, 240);
    },
  ],
  [
    'king',
    'leaps from lane to lane and stays on his tray',
    (field) => {
      const king = unbeatable(field, 'king');
      const rows = new Set<number>();
      // Set.add returns the set, so one expression notes the king's row and tests how many he has
      // visited. Rows 2, 3, 2, 1 give a size of 3, and the wait goes on.
      field.until(() => rows.add(king.row).size === 4, 240);
      expect(field.battle.grid.checkIsInMap(king.position.x, king.position.y)).toBe(true);
    },
  ],
];

describe('in its demonstration', () => {
  it.each(JOBS)('%s %s', (name, _, job) => job(demonstration(demoMapID(name))));

  it('a higher form shows itself at work, and not its base food', () => {
    for (const { modelID } of HIGHER_FORMS) {
      const { miniMapID } = analysesCardConfig.getCardInfoByID(modelID)!;
      expect(demonstration(miniMapID).withID(modelID), modelID).toHaveLength(1);
    }
  });
});

describe('on the stages', () => {
  it('pots and rails carry nothing, but the trolley carries a card through three lanes', () => {
    const { field, put } = stage(10201);
    expect([put('xiaolong', 8, 0).code, put('xiaolong', 5, 3).code]).toEqual([
      BATTLE_CODE.OBSTACLE,
      BATTLE_CODE.OBSTACLE,
    ]);
    const xiaolong = put('xiaolong', 5, 1).entityModel!;
    // Starting in row 1, the card has to reach row 3 and then come back, which also shows that the
    // trolley does not stop at the far end.
    field.until(() => xiaolong.row === 3, 10);
    field.until(() => xiaolong.row === 1, 15);
  });

  it('hot oil burns a card, unless a wonton lies under it', () => {
    const { field, put } = stage(10203);
    // The puts run from left to right, so the wonton is down before the second xiaolong lands on
    // the same cell. The gap in the pattern skips the wonton, which is looked up by name below.
    const [bare, , kept] = [put('xiaolong', 2, 5), put('wonton', 4, 5), put('xiaolong', 4, 5)].map(
      (placed) => placed.entityModel!,
    );
    field.until(() => bare!.isDie(), 30);
    expect(loss(kept!)).toBe(0);
    expect(loss(field.one('wonton'))).toBeGreaterThan(0);
  });

  it('open air carries only what stands on a wonton, and gliders come through it', () => {
    const { field, put } = stage(10206, { withMice: true });
    expect(put('xiaolong', 3, 6).code).not.toBe(BATTLE_CODE.NONE);
    // The same cell that refused the xiaolong a moment ago takes it once the wonton is there, so
    // the two puts must stay in this order.
    expect([put('wonton', 3, 6).code, put('xiaolong', 3, 6).code]).toEqual([BATTLE_CODE.NONE, BATTLE_CODE.NONE]);
    for (let row = 0; row < 6; row++) put('egg', 1, row);
    field.until(() => field.all('glider').some((glider) => glider.row === 6 && loss(glider) > 0), 90);
  });

  it('tangyuan needs no waking at night', () => {
    const { field, put } = stage(10106);
    const tangyuan = put('tangyuan', 2, 2).entityModel!;
    // Gives sleep time to set in, if it were going to. The lemon is then refused because the card
    // on that cell is awake.
    field.wait(1);
    expect({ status: tangyuan.battleState.customStatus, codeForLemon: put('lemon', 2, 2).code }).toEqual({
      status: CUSTOM_STATUS.NONE,
      codeForLemon: BATTLE_CODE.GRID_ONLY_SLEEP_ENTITY,
    });
  });

  it('snow buries a card until a hot pot comes near', () => {
    const { field, put } = stage(10007);
    for (const column of [3, 4, 6]) for (const row of [2, 3]) put('mooncake', column, row);
    field.until(() => field.one('snowHeap'));
    const buried = field.all('mooncake').find(({ missTime }) => missTime > 0)!;
    // Rows 2 and 3 are taken by mooncakes, so the pot goes to the free row next to the buried
    // card: row 1 for a card in row 2, row 4 for one in row 3.
    put('hotpot', buried.column, buried.row === 2 ? 1 : 4);
    field.until(() => !field.one('snowHeap') && buried.missTime === 0, 2);
  });

  it('mice come out of holes, and two bosses come at once', () => {
    // Copies the last entry of the chapter with the lowest level and a crowd of 1. It has to be
    // set before the stage is built, and lets the eggs below hold out until both bosses are there.
    const weakened = { ...SECOND_CHAPTER.at(-1)!, level: 0, crowd: 1 };
    analysesChapterConfig.setMapEnemyInfo(10210, enemyInfo(10210, weakened));
    for (const [mapId, isSeen] of [
      [
        10107,
        (field: Field) =>
          field
            .all('scout')
            .some((mouse) => mouse.modelRunTime < 2 && field.battle.grid.columnAt(mouse.position.x) === 2),
      ],
      [10210, (field: Field) => field.one('king') && field.one('general')],
    ] as const) {
      const { field, put } = stage(mapId, { withMice: true });
      // The saucer goes down before the loop, because an egg is put on the same cell when the row
      // reaches 5.
      if (field.battle.grid.mapRowCount > 5) put('saucer', 1, 5);
      for (let row = 0; row < field.battle.grid.mapRowCount; row++)
        for (const column of [1, 3]) put('egg', column, row);
      field.until(() => isSeen(field), 240);
    }
  });
});
