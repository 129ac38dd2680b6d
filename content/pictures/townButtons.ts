/** The buttons around the town. */
import type { IconName } from '../art/icons';
import { lids } from './marks';
import { onPage } from './picture';

const TOWN_BUTTONS: Record<string, IconName> = {
  'bottom/scene_icon_3': 'sauce',
  'bottom/scene_icon_31': 'shop',
  'bottom/scene_icon_32': 'guild',
  'bottom/scene_icon_5': 'task',
  'bottom/scene_icon_6': 'book',
  'bottom/scene_icon_7': 'card',
  'bottom/scene_icon_8': 'rank',
  'bottom/scene_icon_9': 'rank',
  'button/scene_icon_4': 'friend',
  'icon/scene_icon_22': 'garlic',
  'icon/scene_icon_23': 'event',
  'icon/scene_icon_25': 'stage',
  'icon/scene_icon_26': 'auto',
  'icon/scene_icon_27': 'gem',
  'icon/scene_icon_28': 'clover',
  'icon/scene_icon_38': 'chest',
  'icon/scene_icon_45': 'stage',
  'icon/scene_icon_47': 'event',
  'left/chat_1': 'chat',
  'left/friends_1': 'friend',
  'left/icon_mobile': 'lock',
  'left/mail_1': 'mail',
  'top/scene_icon_1': 'friend',
  'top/scene_icon_2': 'gift',
  'top/scene_icon_3': 'bag',
  'top/scene_icon_4': 'rank',
};

export const townButtonPictures = onPage('town', [...lids('town/scene', TOWN_BUTTONS)]);
