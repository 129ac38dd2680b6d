/** One of several clients. `Party` imports this file anew for each member, and with it a complete client. */
import { EventListener } from '../../src/core/EventListener';
import { battleServerData } from '../../src/data/battleServerData';
import { MATCH_TYPE } from '../../src/define';
import { FORM_EVENT } from '../../src/define/client';
import type { Entry } from '../../src/engine';
import { device, play, press, tap } from '../../src/engine/headless';
import { openBattle } from '../../src/gallery/openBattle';
import { teamClient } from '../../src/net/TeamClient';
import { BattleBaseControl, TICKS_PER_FRAME } from '../../src/scene/battle/control/BattleBaseControl';
import { digestOf } from '../../src/scene/battle/control/digest';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { BattleMatchScene } from '../../src/scene/battle/scenes/BattleMatchScene';
import { BattleTeamScene } from '../../src/scene/battle/scenes/BattleTeamScene';
import { cellPoint } from '../play/battle';
import { joinWith, type Seat, type Session } from '../play/openAs';

const PREFABS = import.meta.glob<{ default: Entry }>('../../src/form/**/*.prefab.ts', { eager: true });

export class Member {
  readonly teamClient = teamClient;
  readonly play = play;
  /** Set when a battle is entered. */
  scene!: BattleBaseScene;
  /** The battle's digest after every logic frame, by its tick. */
  readonly digests = new Map<number, string>();

  static async join(...seat: Seat): Promise<Member> {
    const me = await joinWith(PREFABS, ...seat);
    await me.finish(teamClient.connServer());
    return new Member(me);
  }

  constructor(readonly me: Session) {
    EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, this.enter, this);
    const { digests } = this;
    const { updateBattleFrame } = BattleBaseControl.prototype;
    BattleBaseControl.prototype.updateBattleFrame = function () {
      updateBattleFrame.call(this);
      if (this.battleGameFrames % TICKS_PER_FRAME === 0) digests.set(this.battleGameFrames, digestOf(this));
    };
  }

  private async enter(_type: number, mapId: number): Promise<void> {
    const isMatch = [MATCH_TYPE.SINGLE_MATCH, MATCH_TYPE.DOUBLE_MATCH].includes(this.team!.matchType);
    this.scene = await openBattle(mapId, isMatch ? BattleMatchScene : BattleTeamScene);
  }

  get team() {
    return battleServerData.getTeamData();
  }

  get uin(): number {
    return this.me.player.uin;
  }

  /** The milliseconds between two frames on this member's device. */
  set frameMs(ms: number) {
    Object.assign(device().clock, { frameMs: ms });
  }

  /** A hidden page gets its messages and its timers, but no frames. */
  set isHidden(isHidden: boolean) {
    Object.assign(device().clock, { isHidden });
  }

  /** From now on loading a file takes `ms` milliseconds more. */
  slowFiles(ms: number): void {
    const page = device();
    const read = page.readText.bind(page);
    page.readText = async (url, parse) => {
      await new Promise<void>((resolve) => page.after(ms, resolve));
      return read(url, parse);
    };
  }

  /** Unlike `me.tap` this lets no time pass, so that the members' clocks stay together. */
  tap(target: Parameters<Session['find']>[0]): void {
    tap(this.me.find(target));
  }

  /** Puts a finger down on this member's screen. */
  press(target: Parameters<Session['find']>[0]): ReturnType<typeof press> {
    return press(this.me.find(target));
  }

  tapCell(column: number, row: number): void {
    tap(cellPoint(this.scene, column, row));
  }
}
