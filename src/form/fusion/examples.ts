import { stepsOf } from '../../config/fusionGrowth';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';
import { fetchCards, nextIsland } from './season';

const hub = () => formMgr.openFormPath(FormPath.FUSION_FORM);

export default {
  FusionForm: hub,
  FusionMapForm: () => formMgr.openFormPath(FormPath.FUSION_MAP_FORM, nextIsland()!),
  FusionModelForm: () => hub().then(() => formMgr.openFormPath(FormPath.FUSION_MODEL_FORM)),
  async 'FusionModelForm.transfer'() {
    await hub();
    const form = await formMgr.openFormPath(FormPath.FUSION_MODEL_FORM);
    form?.updateFusionCardData(form.cards.find((card) => stepsOf(card)[0]?.kind === 'transfer'));
  },
  async 'BattleForm.island'() {
    const form = await hub();
    // On a slow machine, the main screen may not have the cards yet, and it stops asking for them when it closes.
    if (form) await fetchCards(form);
    form?.close();
    await openBattle(nextIsland()!.mapId);
  },
  FusionTaskForm: () => formMgr.openFormPath(FormPath.FUSION_TASK_FORM),
} satisfies Examples;
