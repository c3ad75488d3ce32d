import {useMobileTranslation} from '@/i18n';
import {useHeaderButton} from '@/shared/navigation';

import {useDelete} from './useDelete';

type DeleteOptions = Omit<Parameters<typeof useDelete>[0], 'screenItemId'>;

/** Adds a delete button for the screen's item to the header, if there is an `id`. Returns whether the item is being deleted. */
export function useDeleteInHeader(id: string | undefined, options: DeleteOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isDeleting, remove} = useDelete({...options, screenItemId: id});
  const canDelete = id !== undefined && !isDeleting;
  useHeaderButton('left', canDelete && {icon: 'TrashIcon', label: t('delete'), onPress: () => remove({id})});
  return isDeleting;
}
