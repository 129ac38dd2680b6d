/*
 * Opens the welcome screens as gallery examples. Most entries go through `formMgr` with a form
 * path, and the two agreement forms also take the first entry of their lists. Entries with several
 * steps await each one, because the next step relies on it.
 */
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { ARR_AGREEMENT_FORM, ARR_GAME_PROTOCOL_FORM, FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import type { HotUpdateForm } from './HotUpdateForm';

const page = ARR_AGREEMENT_FORM[0]!;
const protocol = ARR_GAME_PROTOCOL_FORM[0]!;

export default {
  WelcomeForm: { account: null, show: () => formMgr.openFormPath(FormPath.WELCOME_FORM) },
  'WelcomeForm.start': {
    account: null,
    async show() {
      await formMgr.openFormPath(FormPath.WELCOME_FORM);
      // Comes after the await, so that it also closes a login form that appeared while the welcome
      // form was opening.
      formMgr.closeFormPath(FormPath.LOGIN_FORM);
    },
  },
  AgreementForm: () => formMgr.openFormPath(FormPath.AGREEMENT_FORM, page.type, page.aids),
  async GameProtocolForm() {
    // Loaded before the form opens, so that the form finds its protocol.
    await analysesConfig.loadGameProtocol();
    await formMgr.openFormPath(FormPath.GAME_PROTOCOL_FORM, protocol.type, protocol.typeName);
  },
  // If this screen is opened outside an app, it closes at once. So it is filled here without being opened.
  async HotUpdateForm() {
    const form = await formMgr.loadResForm(FormPath.HOT_UPDATE_FORM);
    await form!.bindComponent();
    (form as HotUpdateForm).showProgress(5_400_000, 12_800_000);
    (form as HotUpdateForm).descLabel.text = '已更新8共19个文件';
    form!.node.active = true;
  },
} satisfies Examples;
