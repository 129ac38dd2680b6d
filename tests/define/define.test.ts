/*
 * Guards the definition tables against slips that the type checker lets pass, such as two events
 * with one text, a number read back under another name, or a script type without defaults. The
 * second group also checks that fixed builds script data from those defaults without sharing their
 * lists.
 */
import { describe, expect, it } from 'vitest';
import * as shared from '../../src/define';
import { BATTLE_EVENT, DIST_ANIMATION_MODELS } from '../../src/define/battle';
import * as client from '../../src/define/client';
import { fixed } from '../../src/define/fixed';
import { executeScriptDefaults, touchScriptDefaults } from '../../src/define/fixed/scriptDefaults';

describe('definitions', () => {
  it('gives every event its own text, so that no two events reach each other’s listeners', () => {
    const tables = [
      BATTLE_EVENT,
      client.CHAPTER_FORM_EVENT,
      client.EDITOR_FORM_EVENT,
      client.FORM_EVENT,
      client.HotUpdateEvent,
      client.ROOM_EVENT,
      client.SERVER_NOTIFY_CLIENT_FROM,
      client.TEAM_DATA_EVENT,
      client.TOWN_BUTTON_DOT,
    ];
    // All tables go into one list, because a text repeated across two tables is as harmful as one
    // repeated within a table.
    const texts = tables.flatMap((table) => Object.values<string>(table));
    expect(texts.filter((text, index) => texts.indexOf(text) !== index)).toEqual([]);
  });

  // A numeric enum maps each number back to one name, and a later member overwrites an earlier
  // one. Reordering such members changes the name that is read back.
  it.each([
    [shared.GAME_CODE, 314, 'UPGRADE_CONFIG_ERROR'],
    [shared.MAP_TYPE, 27, 'MAP_TYPE_COUNT'],
    [shared.PROP_FROM_TYPE, 2, 'PROP'],
    [shared.ACTIVITY_RANK_TYPE, 207, 'MONTH_FUSION_RANK'],
  ])('names a repeated number by its later member (%#)', (table: Record<number, string>, value, name) => {
    expect(table[value]).toBe(name);
  });

  it('counts id ranges in decimal digits', () => {
    // The ids have equal length, so comparing them as text keeps their order. Counted in
    // hexadecimal, 01 to 12 would be 18 ids.
    const bullets = Object.keys(DIST_ANIMATION_MODELS).filter((id) => id >= '0x00020001' && id <= '0x00020012');
    expect(bullets).toHaveLength(12);
  });

  it('gives one object for a name, whichever door it comes through', () => {
    const common = Object.keys(client).filter((name) => name in shared);
    expect(common).toEqual(['NullCard', 'NullEquip', 'NullProp']);
    expect(client.NullCard).toBe(shared.NullCard);
    expect(client.NullEquip).toBe(shared.NullEquip);
    expect(client.NullProp).toBe(shared.NullProp);
  });
});

describe('script defaults', () => {
  it.each([
    [shared.TOUCH_SCRIPT_TYPE, touchScriptDefaults, ['onScriptNo']],
    [shared.EXECUTE_SCRIPT_TYPE, executeScriptDefaults, []],
  ])('exist for every script type (%#)', (types: object, defaults, without) => {
    // Numeric enums also list their reverse entries, whose values are names; the typeof check
    // skips those.
    const missing = Object.entries(types).filter(([, type]) => typeof type === 'number' && !(type in defaults));
    expect(missing.map(([name]) => name)).toEqual(without);
  });

  it('replace old values and hand out lists of their own', () => {
    const scriptType = shared.TOUCH_SCRIPT_TYPE.onScriptCheckTargetDie;
    const first = fixed.getBattleTouchScriptByType({ scriptType, targetCount: 5, arrEntityIDList: ['0x00000001'] });
    expect(first).toEqual({ scriptType, targetCount: 0, arrEntityIDList: [] });
    // Were the default list handed out itself, this entry would turn up in the next call.
    first.arrEntityIDList.push('0x00000002');
    expect(fixed.getBattleTouchScriptByType({ scriptType })).toEqual({
      scriptType,
      targetCount: 0,
      arrEntityIDList: [],
    });
  });
});
