/** What the HUD does between its opening and its first frame. */
import { follow, setShown } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { OFFSET_DIRECTION } from '../../../define/constant';
import { isValid } from '../../../engine';
import { host } from '../../../startup/hosts';
import type { BattleForm } from '../BattleForm';
import { drawSlots, initDeck } from './deck';
import { hasCardBag } from './deckRules';
import { initDropViewPool } from './drops';
import { isGuidedBattle, setGuidePropData, updateBeginnerGuideData } from './guideHooks';
import { initBattlePlayerGrid } from './hand';
import { showMapFacts } from './progress';
import { drawNewRoleAward, drawStarAward, initBattleTeamData } from './sidePanels';
import { onClickStartBattle } from './start';

/**
 * Seconds between the end of the opening and the automatic start.
 */
const AUTO_START_SECONDS = 1;

/**
 * Everything up to the loading runs without a pause, so the buttons and the grid of players are
 * set up before the first wait. A `teamId` of 0 means a battle fought alone; only then are the
 * awards shown, and only in a team is the leave button.
 */
export async function openHud(form: BattleForm): Promise<void> {
  const isSolo = form.teamId === 0;
  keepClearOfEdges(form);
  setGuidePropData(form);
  showMapFacts(form);
  setShown(!isSolo, form.leaveBattleBtn);
  setShown(isSolo, form.starAwardNode, form.newRoleAwardNode);
  initBattlePlayerGrid(form);
  // The three run side by side, so none may count on another being done. If one rejects, the
  // opening ends here, without the player's own things or an automatic start.
  await Promise.all([initBattleTeamData(form), initDropViewPool(form), initDeck(form)]);
  if (!isValid(form)) return;
  await follow(form, () => drawOwned(form));
  // A map without a card bag gets neither the guide's update nor an automatic start from here.
  if (!hasCardBag(form.mapInfo)) return;
  if (isGuidedBattle(form)) updateBeginnerGuideData(form);
  // `autoRun` is read now and again when the timer fires, so a run that is called off in between
  // does not start.
  if (isSolo && battleServerData.autoRun)
    form.node.after(AUTO_START_SECONDS, () => battleServerData.autoRun && onClickStartBattle(form));
}

/** What is the player's own, whatever the battle does. */
function drawOwned(form: BattleForm): void {
  drawSlots(form);
  // In a team battle `openHud` has hidden both awards, so there is nothing to draw.
  if (form.teamId > 0) return;
  drawStarAward(form);
  drawNewRoleAward(form);
}

function keepClearOfEdges(form: BattleForm): void {
  const { LEFT, RIGHT, TOP } = OFFSET_DIRECTION;
  formMgr.updateOffsetX(form.topNode, RIGHT, 104);
  formMgr.updateOffsetX(form.rightNode, RIGHT, 20);
  // Mini-game hosts keep a menu of their own in that corner.
  formMgr.updateOffsetX(form.rightNode, TOP, host.hasCornerMenu ? 100 : 20);
  formMgr.updateOffsetX(form.battleCardBagNode, LEFT, 450);
  formMgr.updatePaddingX(form.battleCardMenuNode, 4);
  formMgr.updateOffsetX(form.battlePlayerNode, LEFT, 4);
  formMgr.updateOffsetX(form.teamGridNode, LEFT, 512);
}
