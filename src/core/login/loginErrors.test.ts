/*
 * Checks which text the user sees for each login error.
 */
import {i18n} from '@/i18n';

import {
  AccessRevokedError,
  mapAuthenticationErrorToErrorMessage,
  NoMembershipsError,
  RateLimitError,
  TwoFactorAuthenticationCodeInvalidError,
  UnauthorizedError,
} from './loginErrors';

// 120 seconds are shown as '2 minutes', while NaN gives the text without a time. The last two
// errors have no translation of their own, so their own message is shown.
it.each([
  [new RateLimitError(120), 'Too many requests, please try again in 2 minutes'],
  [new RateLimitError(NaN), i18n.t('common.too_many_requests', {ns: 'mobile'})],
  [new NoMembershipsError('x'), i18n.t('common.no_coaches', {ns: 'mobile'})],
  [new AccessRevokedError('x'), i18n.t('common.access_revoked', {ns: 'mobile'})],
  [new UnauthorizedError(), i18n.t('common.login_invalid', {ns: 'mobile'})],
  [new TwoFactorAuthenticationCodeInvalidError('Invalid code'), 'Invalid code'],
  [new Error('No internet'), 'No internet'],
])('shows the right message for %p', (error, message) => {
  // `getFixedT` binds the namespace, since the mapping uses keys without a prefix.
  expect(mapAuthenticationErrorToErrorMessage(error, i18n.getFixedT(null, 'mobile'), 'en-US')).toBe(message);
});
