import {CombinedGraphQLErrors} from '@apollo/client';

import {useMobileTranslation} from '@/i18n';

import {ErrorScreen} from './ErrorScreen';

/** The server knows nothing under the id that was asked for: trying again changes nothing. */
export const isNotFound = (error: unknown) =>
  CombinedGraphQLErrors.is(error) && error.errors.some(({extensions}) => extensions?.code === 'NOT_FOUND');

/** What a screen shows in place of a thing that has been deleted: a notification or an old list may still name it. */
export function NotFoundScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return <ErrorScreen title={t('gone')} body={t('gone_body')} />;
}
