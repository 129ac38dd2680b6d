import type { Consequences } from './consequence';

/** `HttpUtil` keeps what the hall doesn't name again. */
export const hall = {
  'hall/auth/AccountAuth': { spends: false, unsaid: ['token', 'agreementId'] },
  'hall/auth/AccountLogin': { spends: false, unsaid: ['timestamps'] },
  'hall/auth/WebAccountLoginAuth': { spends: false, unsaid: ['agreementId'] },
} satisfies Consequences;
