/** A client for `twoPages`, with the town and the battles of a guild's team. */
import { vi } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import type { Entry } from '../../../src/engine';
import { enterTown } from '../../../src/gallery/enterTown';
import { BattleTeamScene } from '../../../src/scene/battle/scenes/BattleTeamScene';
import * as battleScenes from '../../../src/scene/town/battleScenes';
import { joinWith, type Seat } from '../../play/openAs';

/**
 * Goes to the guild's form as its last argument and selects the panel within the activity page.
 */
const TEAM_PANEL = 3;
const PREFABS = import.meta.glob<{ default: Entry }>(
  '../../../src/form/{base,battle,chat,guide,guild,menu,team,tips,town}/**/*.prefab.ts',
  { eager: true },
);

export async function openPage(...seat: Seat) {
  const me = await joinWith(PREFABS, ...seat);
  // Whatever battle is asked for, the team scene is loaded. The spy is set before the town is
  // entered, so that no battle can be started without it.
  vi.spyOn(battleScenes, 'sceneFor').mockReturnValue({ load: async () => BattleTeamScene });
  const town = await me.finish(enterTown());
  const openTeamPanel = () =>
    me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, TEAM_PANEL));
  // `ownTeam` is a function because the team changes during a test: each call reads the present
  // one, whereas `town` is fixed once entered.
  return Object.assign(me, { town, openTeamPanel, ownTeam: () => battleServerData.getTeamData() });
}
