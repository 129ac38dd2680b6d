/*
 * Defines a call that opens a game gift for a user, identified by texts and numbers and closed by
 * `sign`.
 */
import { code } from '../fields';
import { api, f, num, opt, text } from '../schema';

export const web = {
  OpenGameGift: api(
    530,
    [
      f('gameId', text),
      f('userId', text),
      f('userName', text),
      f('roleId', num),
      f('giftId', text),
      f('server', num),
      f('time', num),
      f('sign', text),
    ],
    [code, opt('msg', text)],
  ),
};
