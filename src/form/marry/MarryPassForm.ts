import { BaseForm, fillSlots, follow } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { LovePassMapInfo } from '../../config/records/game';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { succeeded } from '../../net/success';
import { teamClient } from '../../net/TeamClient';
import { bringTo } from '../base/leadTo';
import { checkVitality } from '../chapter/stageStart';
import { request } from '../tips/request';
import { isMarried } from './love';
import { MarryPassGrid } from './MarryPassGrid';

/** False when the server keeps him in the team that he has. */
async function leaveTeam(): Promise<boolean> {
  const team = battleServerData.getTeamData();
  if (!team) return true;
  const uin = roleServerData.getCurrentUin();
  const reply = await teamClient.ApiLeaveTeam(uin, team.teamId, team.matchType, BATTLE_RESULT_TYPE.NONE);
  return !reply.isSucc || succeeded(reply);
}

/** The dungeons of the couples. Choosing one founds a team for it, and the lobby takes over. */
export class MarryPassForm extends BaseForm {
  static override prefabPath = FormPath.MARRY_PASS_FORM;
  override onlyWhile = isMarried;

  closeBtn!: Button;
  passGridNode!: Node;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override initForm(): Promise<void> {
    return follow(this, this.draw);
  }

  /** The love that opens them, and the vitality that they take, which the cells lead to. */
  private draw(): Promise<unknown> {
    const dungeons = analysesGameConfig.getLovePassMapInfoList();
    const records = this.passGridNode.children.map((_slot, i) => dungeons[i] ?? null);
    return fillSlots(this.passGridNode, MarryPassGrid, MarryPassGrid.prefabPath, records, {
      onMake: (cell) => cell.addGridEvent((_cell, dungeon: LovePassMapInfo) => this.onSelectPassGrid(dungeon)),
    });
  }

  /** The vitality is looked at first, so that nobody leaves his team for nothing. */
  private async onSelectPassGrid({ lovePassMapId }: LovePassMapInfo): Promise<void> {
    const map = analysesChapterConfig.getMapInfoById(lovePassMapId);
    if (!map || !checkVitality(map) || !(await leaveTeam())) return;
    const reply = await request(this, () => teamClient.ApiJoinTeam(map.mapId), { lost: null });
    // The team is his even when the reply was lost, or this screen closed meanwhile.
    if (!reply && battleServerData.getTeamData()?.mapId !== map.mapId) return;
    await bringTo(FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index);
    this.close();
  }
}
register('MarryPassForm', MarryPassForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MARRY_PASS_FORM]: MarryPassForm;
  }
}
