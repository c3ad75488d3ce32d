import {useMobileTranslation} from '@/i18n';
import {useHeaderButton} from '@/shared/navigation';

import {useDelete} from './useDelete';

type DeleteOptions = Omit<Parameters<typeof useDelete>[0], 'closesWith'>;

/** `useDelete` for what the screen shows, by a button in its header while there is an `id`. Gives whether it is being deleted. */
export function useDeleteInHeader(id: string | undefined, options: DeleteOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isDeleting, remove} = useDelete({...options, closesWith: id});
  const canDelete = id !== undefined && !isDeleting;
  useHeaderButton('left', canDelete && {icon: 'TrashIcon', label: t('delete'), onPress: () => remove({id})});
  return isDeleting;
}
