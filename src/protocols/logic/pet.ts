/*
 * Defines a call without request fields that replies with `code` alone.
 */
import { code } from '../fields';
import { api } from '../schema';

export const pet = {
  GetPetByUin: api(386, [], [code]),
};
