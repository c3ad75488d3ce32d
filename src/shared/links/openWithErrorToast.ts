/*
 * Reports a failed opening as a toast, using the global `i18n` because no hook can run here.
 */
import {i18n} from '@/i18n';
import {Toast} from '@/ui';

/** Usage: `openWithErrorToast(openLink(url))`. */
export function openWithErrorToast(opening: Promise<void>) {
  opening.catch((error: unknown) => {
    console.warn(error);
    Toast.show({title: i18n.t('common.cannot_open_link', {ns: 'mobile'}), status: 'error'});
  });
}
