import {useState} from 'react';

import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {MobileAppDebugLogMessage, useMobileAppDebugLog} from '@/core/useMobileAppDebugLog';
import {useMobileTranslation} from '@/i18n';
import {browser} from '@/platform/browser';
import {nativeAlert} from '@/platform/nativeAlert';
import {Button} from '@/ui';

import {supportMailLink} from './supportMail';

/** People write to support when the network fails them, too: the log gets this long, then the mail opens. */
const LOG_TIMEOUT_MS = 3000;

interface ContactSupportButtonProps {
  /** The crash report that the mail is about. */
  exceptionId?: string | null;
  emailBody?: string;
}

/** Opens a mail to support, after sending a log of the app's state for it. */
export function ContactSupportButton({exceptionId, emailBody}: ContactSupportButtonProps) {
  const {t} = useMobileTranslation();
  const {isAuthenticated} = useUser();
  const {createDebugLog} = useMobileAppDebugLog();
  const [isOpening, setIsOpening] = useState(false);

  const openMail = async () => {
    setIsOpening(true);
    if (isAuthenticated) {
      const log = createDebugLog(MobileAppDebugLogMessage.ContactSupport).catch(() => undefined);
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
