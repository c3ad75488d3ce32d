import {loginCleanup} from '@/core/login/loginCleanup';
import {i18n} from '@/i18n';
import {Toast} from '@/ui';

/** In practice until it is dismissed. */
const A_DAY_MS = 24 * 60 * 60_000;

/** By the draft's key. */
const toasts = new Map<string, string>();

export function hideFailure(draftKey: string) {
  Toast.hide(toasts.get(draftKey) ?? '');
  toasts.delete(draftKey);
}

loginCleanup.on('wipe', () => [...toasts.keys()].forEach(hideFailure));

/** For a user who has left the chat: nothing else shows there that the message wasn't sent. */
export function showFailureUntilDismissed(draftKey: string, title: string) {
  const actionButton = {
    label: i18n.t('common.close', {ns: 'mobile'}),
    onPress: ({hide}: {hide: () => void}) => hide(),
  };
  toasts.set(draftKey, Toast.show({title, status: 'error', duration: A_DAY_MS, actionButton}));
}
