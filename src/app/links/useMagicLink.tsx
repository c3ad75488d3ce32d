import {useEffect} from 'react';

import {useUser} from '@/core/login/UserContext';
import {isMagicLinkDone, useLoginWithMagicLink} from '@/features/authentication';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {CenteredActivityIndicator} from '@/shared/screen';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {useMagicLinkFailure} from './useMagicLinkFailure';

/**
 * For login links that are opened while the app is running. If a user is signed in, they must confirm, and stay signed in on
 * failure.
 */
export function useMagicLink() {
  const {t} = useMobileTranslation();
  const {showMagicLinkFailure} = useMagicLinkFailure();
  const {client, isAuthenticated} = useUser();
  const {loginWithMagicLink} = useLoginWithMagicLink();
  const {showConfirmationDialog} = useConfirmationDialog();

  // Hide the spinner as soon as the user is signed in. The login itself takes longer, because it refreshes tokens.
  useEffect(() => AnimatedBackdrop.hide, [client]);

  const logIn = async (link: string) => {
    AnimatedBackdrop.show({content: <CenteredActivityIndicator f={0} color="$white" />});
    try {
      await loginWithMagicLink(link);
    } catch (error) {
      await showMagicLinkFailure(error);
    }
    AnimatedBackdrop.hide();
  };

  const openMagicLink = (link: string) => {
    if (isMagicLinkDone(link)) return;
    if (!isAuthenticated) {
      void logIn(link);
      return;
    }
    showConfirmationDialog({
      headerText: t('magic_link.replace_login'),
      bodyText: t('magic_link.replace_login_body'),
      confirmButtonText: t('common.login_btn_text'),
      onConfirm: () => void logIn(link),
      cancelButtonText: t('common.cancel'),
      onCancel: () => undefined,
    });
  };

  return {openMagicLink};
}
