/*
 * On press, saves a debug log for signed-in users and then opens a prefilled email through the
 * system. The log is only an extra: whether it fails or hangs, the email still follows. If the
 * email can't be opened, an alert shows the support address instead.
 */
import {useState} from 'react';

import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {MobileAppDebugLogMessage, useMobileAppDebugLog} from '@/core/useMobileAppDebugLog';
import {useMobileTranslation} from '@/i18n';
import {browser} from '@/platform/browser';
import {nativeAlert} from '@/platform/nativeAlert';
import {Button} from '@/ui';

import {supportMailLink} from './supportMail';

/** Don't wait longer for the log: users also contact support because of network problems. */
const LOG_TIMEOUT_MS = 3000;

interface ContactSupportButtonProps {
  exceptionId?: string | null;
  emailBody?: string;
}

/** Sends the app's state to the server, then opens an email to support. */
export function ContactSupportButton({exceptionId, emailBody}: ContactSupportButtonProps) {
  const {t} = useMobileTranslation();
  const {isAuthenticated} = useUser();
  const {createDebugLog} = useMobileAppDebugLog();
  const [isOpening, setIsOpening] = useState(false);

  const openMail = async () => {
    setIsOpening(true);
    if (isAuthenticated) {
      // Without this catch, a failed log would reject the race below and the email would never
      // open.
      const log = createDebugLog(MobileAppDebugLogMessage.ContactSupport).catch(() => undefined);
      // The request isn't cancelled after the timeout; it may still finish while the user writes.
      await Promise.race([log, new Promise(resolve => setTimeout(resolve, LOG_TIMEOUT_MS))]);
    }
    try {
      await browser.openWithSystem(supportMailLink(exceptionId, emailBody));
    } catch {
      nativeAlert(
        t('error.could_not_open_email_app'),
        `${t('error.could_not_open_email_app_body')} ${AppEnv.supportEmail}`,
      );
    }
    // Also reached after a failure, since the catch above handles it, so the button doesn't keep
    // loading.
    setIsOpening(false);
  };

  return (
    <Button
      colorVariant="ghost"
      text={t('common.contact_support')}
      loading={isOpening}
      onPress={() => void openMail()}
    />
  );
}
