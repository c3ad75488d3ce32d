import {i18n} from '@/i18n';
import {Toast} from '@/ui';

/** `openWithErrorToast(openLink(address))`: a press that leads nowhere says so. */
export function openWithErrorToast(opening: Promise<void>) {
  opening.catch((error: unknown) => {
    console.warn(error);
    Toast.show({title: i18n.t('common.cannot_open_link', {ns: 'mobile'}), status: 'error'});
  });
}
