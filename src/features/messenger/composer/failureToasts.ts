import {loginCleanup} from '@/core/login/loginCleanup';
import {i18n} from '@/i18n';
import {Toast} from '@/ui';

/** Effectively until dismissed. */
const A_DAY_MS = 24 * 60 * 60_000;

/** By draft key. */
const toasts = new Map<string, string>();

export function hideFailure(draftKey: string) {
  Toast.hide(toasts.get(draftKey) ?? '');
  toasts.delete(draftKey);
}

loginCleanup.on('wipe', () => [...toasts.keys()].forEach(hideFailure));

/** For users who have left the chat, where nothing else shows that the message wasn't sent. */
export function showFailureUntilDismissed(draftKey: string, title: string) {
  const actionButton = {
    label: i18n.t('common.close', {ns: 'mobile'}),
    onPress: ({hide}: {hide: () => void}) => hide(),
  };
  toasts.set(draftKey, Toast.show({title, status: 'error', duration: A_DAY_MS, actionButton}));
}
