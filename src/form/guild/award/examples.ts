/*
 * Opens the guild screen at panels for awards, shop and tasks, each picked by a menu and a
 * sub-menu index.
 */
import { formMgr } from '../../../core/formMgr';
import { FormPath, GUILD_MENU_INDEX } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { GuildRoleRechargeItem } from './GuildRoleRechargeItem';

const { GUILD_INFO, GUILD_WELFARE, GUILD_ACTIVITY } = GUILD_MENU_INDEX;

/**
 * Returns a function, so nothing opens until the example is run.
 */
const at = (menu: number, sub: number) => () => formMgr.openFormPath(FormPath.GUILD_FORM, menu, sub);

export default {
  'GuildForm.shop': at(GUILD_INFO, 2),
  'GuildForm.season': at(GUILD_WELFARE, 0),
  'GuildForm.month': at(GUILD_WELFARE, 1),
  'GuildForm.recharge': at(GUILD_WELFARE, 2),
  'GuildForm.awards': at(GUILD_WELFARE, 4),
  'GuildForm.tasks': at(GUILD_ACTIVITY, 0),
  // No menu leads to this panel, so it is put into the opened screen by its class and then told to
  // load its entries.
  async 'GuildForm.ownRecharge'() {
    const form = await at(GUILD_WELFARE, 3)();
    await (await form!.panels.show(GuildRoleRechargeItem))?.updateGuildRechargeData();
  },
} satisfies Examples;
