import { EQUIP_POS_TYPE, ROLE_SKILL_ID } from '../define';

/** The role skill that raises the chance of forging equipment, by the equipment's position. */
export const FORGING_SKILLS: Partial<Record<number, ROLE_SKILL_ID>> = {
  [EQUIP_POS_TYPE.MAIN_WEAPON]: ROLE_SKILL_ID.ITEM,
  [EQUIP_POS_TYPE.SUB_WEAPON]: ROLE_SKILL_ID.ITEM,
  [EQUIP_POS_TYPE.SUPER_WEAPON]: ROLE_SKILL_ID.ITEM,
  [EQUIP_POS_TYPE.COSTUME]: ROLE_SKILL_ID.CLOTHES,
  [EQUIP_POS_TYPE.RING]: ROLE_SKILL_ID.RINGS,
};
