import {CombinedGraphQLErrors} from '@apollo/client';

import {useMobileTranslation} from '@/i18n';

import {ErrorScreen} from './ErrorScreen';

/** The item doesn't exist, so there is no point in retrying. */
export const isNotFound = (error: unknown) =>
  CombinedGraphQLErrors.is(error) && error.errors.some(({extensions}) => extensions?.code === 'NOT_FOUND');

/** For deleted items. Notifications and cached lists can still link to them. */
export function NotFoundScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return <ErrorScreen title={t('gone')} body={t('gone_body')} />;
}
