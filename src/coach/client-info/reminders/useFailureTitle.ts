import {useMobileTranslation} from '@/i18n';
import {isGone} from '@/shared/errors';
import {useParams} from '@/shared/navigation';

/** Names the client: by the time a save fails, the coach may be on another client's page. */
export function useFailureTitle() {
  const {name} = useParams('ClientInfoScreen');
  const {t} = useMobileTranslation();
  return (error?: unknown) => `${name}\n${t(isGone(error) ? 'error.gone' : 'common.error_occured')}`;
}
