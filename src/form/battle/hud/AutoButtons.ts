import { setShown } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { battleServerData } from '../../../data/battleServerData';
import { MAP_TYPE } from '../../../define';
import { baseTips } from '../../../dialog/messageBox';
import type { BattleForm } from '../BattleForm';

/** The buttons that switch the automatic battle on and off, and the text about a whole run of such battles. */
export class AutoButtons {
  constructor(private readonly hud: BattleForm) {}

  /** Called in every frame, so that nobody has to announce a change. */
  updateAutoBtnStatus(): void {
    const { autoBattleBtn, autoDescLabel, battleBaseScene, cancelAutoBattleBtn } = this.hud;
    const { isAutoBattle } = battleBaseScene;
    setShown(this.isOffered && !isAutoBattle, autoBattleBtn);
    setShown(this.isOffered && isAutoBattle, cancelAutoBattleBtn);
    autoDescLabel.text = runText();
  }

  /** Switches the automatic battle on or off. During an automatic run, the player has to end the run first. */
  toggle(): void {
    const { battleBaseScene: scene, mapInfo } = this.hud;
    if (!scene.isAutoBattle) scene.onClickAutoBattle(mapInfo.mapId);
    else if (battleServerData.autoRun) void baseTips.openView(analysesConfig.getLabelById('battle_auto_stop_tip'));
    else scene.onClickAutoBattle(0);
  }

  /** Ends the automatic run. The current battle still plays itself, until the player switches that off too. */
  onClickCancelAutoTaskBattle(): void {
    battleServerData.autoRun = null;
  }

  /**
   * Whether one of the buttons is shown. A lone player gets them after the start, a team already before it. They are
   * hidden on floating islands, where every battle plays itself, and while the guide teaches playing by hand.
   */
  private get isOffered(): boolean {
    const { battleStart, guide, mapInfo, teamId } = this.hud;
    return (teamId > 0 || !battleStart.isChoosing) && mapInfo.mapType !== MAP_TYPE.FUSION && !guide.isLeading;
  }
}

/** The full stop of a task's sentence is left out, since a text with its own follows. */
function runText(): string {
  const { autoRun } = battleServerData;
  return autoRun ? `${autoRun.task?.taskDesc.replace(/。$/, '') ?? '自动通关中'}.点击取消` : '';
}
