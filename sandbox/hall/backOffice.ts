/** Lets editors give their own roles goods to test with. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { CommonUtil } from '../../src/core/commonUtil';
import { MathUtil } from '../../src/core/mathUtil';
import { CARD_MAX_LEVEL, GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { SIGNING_KEY } from '../../src/env';
import type { Req } from '../../src/protocols';
import { isCount } from '../logic/item';
import type { Player } from '../Player';
import { serveAnyone } from '../serve';
import { isEditor } from './auth';

/**
 * Registers three calls that add cards, props or role values to an editor's role. Each goes
 * through serveGrant, which checks the signature and the account before the grant sees the
 * request. A grant checks its whole list before it changes the player, so a request that fails a
 * check leaves nothing half done.
 */
const { SUCCESS, INVALID_PARAM, CONFIG_NOT_EXIST, AUTH_CHECK_TOKEN_ERROR } = GAME_CODE;

type Grant = `hall/admin/welfare/Verify${'CardDataList' | 'PropDataList' | 'RoleBaseValue'}`;

/**
 * The player is found by the uin in the request, not by the connection. A wrong signature, an
 * unknown uin and a role that is no editor's all get the same code.
 */
function serveGrant<R extends Grant>(route: R, grant: (request: Req<R>, player: Player) => GAME_CODE): void {
  serveAnyone(route, (request, { world }) => {
    const { validateData, sign } = request as Req<Grant>;
    const player = world.accounts.findPlayer(validateData.uin);
    const isSigned = sign === CommonUtil.generateSignature(validateData, SIGNING_KEY);
    return isSigned && player && isEditor(player.account) ? grant(request, player) : AUTH_CHECK_TOKEN_ERROR;
  });
}

serveGrant('hall/admin/welfare/VerifyCardDataList', ({ arrCardDataList: cards }, player) => {
  if (!cards.every(({ cardId }) => analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))))
    return CONFIG_NOT_EXIST;
  // Level and limit are both shifted by one, so that level 0 is checked as a count of 1.
  if (!cards.every(({ level }) => isCount(level + 1, CARD_MAX_LEVEL + 1))) return INVALID_PARAM;
  // The uin and uniqueId come after the spread, so they replace any that the request carries.
  player.updateCards(cards.map((card) => ({ ...card, uin: player.uin, uniqueId: MathUtil.generateUniqueID() })));
  return SUCCESS;
});

serveGrant('hall/admin/welfare/VerifyPropDataList', ({ arrPropDataList }, player) => {
  const props = arrPropDataList.map((prop) => ({ propID: MathUtil.dec2hex(prop.propsId), propCount: prop.propsCount }));
  if (!props.every(({ propID }) => analysesPropConfig.getPropInfoByID(propID))) return CONFIG_NOT_EXIST;
  if (!props.every(({ propCount }) => isCount(propCount))) return INVALID_PARAM;
  player.award(props);
  return SUCCESS;
});

serveGrant('hall/admin/welfare/VerifyRoleBaseValue', ({ arrDeltaRoleBaseDataList: changes }, player) => {
  // The value is a change and may be negative: with 100 held, -100 fits and -101 does not.
  const fits = ({ baseId, value }: (typeof changes)[number]) =>
    baseId in ROLE_BASE_ID && Number.isSafeInteger(value) && player.value(baseId) + value >= 0;
  if (!changes.every(fits)) return INVALID_PARAM;
  // When a baseId comes twice only its last change is kept, so checking each change alone is
  // enough.
  player.changeValues(Object.fromEntries(changes.map(({ baseId, value }) => [baseId, value])));
  return SUCCESS;
});
