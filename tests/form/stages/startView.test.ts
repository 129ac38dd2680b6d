/*
 * Opens the stage start view for a demo player whose vitality has been set, checks where the view
 * comes to rest and which prize places are filled, then taps the start button. With 5 vitality map
 * 10104 is announced through ADD_BATTLE_SCENE; with 4 nothing is, and the shortage text shows
 * instead. Either way the view ends at startX again.
 */
import { expect, test } from 'vitest';
import { EventListener } from '../../../src/core/EventListener';
import { ROLE_BASE_ID } from '../../../src/define';
import { FORM_EVENT } from '../../../src/define/client';
import { BattleStartView } from '../../../src/form/chapter/BattleStartView';
import examples from '../../../src/form/chapter/examples';
import { openAs } from '../../play/openAs';

test.each([
  [5, [10104]],
  [4, []],
])(
  'the sliding stage start leaves a gap for a prize that is won, and with %i vitality starts %j',
  async (vitality, maps) => {
    const me = await openAs('demo');
    const started: number[] = [];
    EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, (_type: number, mapId: number) => started.push(mapId), me);
    me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: vitality });
    await me.finish(examples.BattleStartView());
    await me.wait(0.6);
    const view = me.find('BattleStartView').getComponent(BattleStartView)!;
    // The place of the won prize stays among the children but holds no PropGrid, hence 0, 1, 1.
    const drops = view.dropPropGridNode.children.slice(0, 3).map((place) => me.findAll('PropGrid', place).length);
    expect({ x: view.node.x, drops }).toEqual({ x: view.endX, drops: [0, 1, 1] });

    await me.tap('开始游戏');
    await me.wait(0.6);
    EventListener.targetOff(me);
    expect({ started, x: view.node.x, lacksVitality: me.texts().join().includes('通关体力不足') }).toEqual({
      started: maps,
      x: view.startX,
      lacksVitality: !maps.length,
    });
  },
);
