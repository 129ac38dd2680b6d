/*
 * Holds the texts that players read about battles: answers to placing a card, the state of their
 * fire, and notices about maps, teams and matches. The first two groups get their keys from a
 * prefix and an enum value, while the rest are written out by hand.
 */
import { BATTLE_CODE, BATTLE_FIRE_VALUE_STATUS } from '../../../src/define';
import { numbered } from '../feature';

/**
 * Computed keys tie each text to its enum member, so renumbering an enum needs no change here. Two
 * messages stand in both groups and should be reworded together. The text for GRID_PUT_ON_ERROR
 * names the saucer for water and the wonton for air and hot oil, so it depends on the attributes
 * of those two foods.
 */
export const labels = {
  ...numbered('battle_code_', {
    [BATTLE_CODE.NONE]: '放好了',
    [BATTLE_CODE.GRID_OUT]: '那儿在灶台外面，放不了',
    [BATTLE_CODE.OBSTACLE]: '这格被锅盖占着',
    [BATTLE_CODE.GRID_NOT_ENTITY]: '这格放不下',
    [BATTLE_CODE.GRID_ONLY_EQUIP]: '这格是你站的地方',
    [BATTLE_CODE.GRID_ONLY_SLEEP_ENTITY]: '要放在打瞌睡的同伴身上',
    [BATTLE_CODE.GRID_HAVE_OTHER_ENTITY]: '这张卡不能放在这里',
    [BATTLE_CODE.GRID_PUT_ON_ERROR]: '水面先垫渡碟，半空和滚油先垫馄饨',
    [BATTLE_CODE.FIRE_NOT_ENOUGH]: '火苗不够',
    [BATTLE_CODE.BATTLE_COUNT_ENOUGH]: '这张卡已经放满了',
    [BATTLE_CODE.SYNCHRO_DATA_ERROR]: '信号不好，再点一次',
    [BATTLE_CODE.PLAYER_DATA_ERROR]: '你还没进场',
    [BATTLE_CODE.MAP_COLUMN_ERROR]: '只能放在自己这半边',
    [BATTLE_CODE.CARD_CD_NOT_ENOUGH]: '还在冷却',
    [BATTLE_CODE.FUSION_CARD]: '合二为一，升星了',
  }),
  ...numbered('fire_', {
    [BATTLE_FIRE_VALUE_STATUS.NONE]: '火苗充足',
    [BATTLE_FIRE_VALUE_STATUS.FIRE_NOT_ENOUGH]: '火苗不够',
    [BATTLE_FIRE_VALUE_STATUS.BATTLE_COUNT_ENOUGH]: '这张卡已经放满了',
  }),

  select_card_tip: '先选好出战的卡牌',
  battle_select_card_tip: '先选好出战的卡牌',
  battle_grid_full: '出战卡槽满了，先撤下几张卡牌',
  battle_1: '你已不在队伍里',
  battle_auto_stop_tip: '正在连续自动战斗。想自己来打，先点按钮左边的黄字“点击取消”，再点“取消自动”。',
  battle_map_not_exist: '找不到这张地图',
  battle_prop_not_enough: '入场道具不够',
  activity_id_not_exist: '活动已经结束',
  activity_time_end: '活动不在开放时间',
  challenge_reset_count: '本月的重置次数用完了',
  team_out_tip: '离开队伍，本局就没有奖励了，确定吗？',
  match_out_tip: '现在离开就算认输，确定吗？',
  match_game_out_tip: '对局还没结束，离开就算认输，确定吗？',
};
