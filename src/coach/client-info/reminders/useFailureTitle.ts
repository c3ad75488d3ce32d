import {useMobileTranslation} from '@/i18n';
import {isNotFound} from '@/shared/errors';
import {useParams} from '@/shared/navigation';

/** Includes the client's name, because the coach may be on another client's page when a save fails. */
export function useFailureTitle() {
  const {name} = useParams('ClientInfoScreen');
  const {t} = useMobileTranslation();
  return (error?: unknown) => `${name}\n${t(isNotFound(error) ? 'error.gone' : 'common.error_occured')}`;
}
