/*
 * Tells the client, with an illustration, that there are no sessions to show yet.
 */
import {useMobileTranslation} from '@/i18n';
import {EmptyState} from '@/shared/screen';

export function NoSessions() {
  const {t} = useMobileTranslation({keyPrefix: 'documents'});
  return (
    <EmptyState illustration="ShoesIllustration" headline={t('no_sessions_yet')} subtitle={t('no_plans_yet_desc')} />
  );
}
