import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useMessengerTranslation} from '@/i18n';
import {settingsAlert} from '@/platform/settingsAlert';

interface PermissionsAlert {
  /** Defaults to the message for a missing camera permission. */
  message?: string;
  /** Called for both buttons. */
  onClose?: () => void;
}

/** Explains that a permission is missing and links to the device settings. */
export function useMissingPermissionAlert() {
  const {t} = useMessengerTranslation();
  const showPermissionsAlert = ({message, onClose}: PermissionsAlert = {}) =>
    settingsAlert({
      title: t('missing_permissions'),
      message: message ?? t('conversation.grant camera permissions'),
      cancel: t('cancel'),
      openSettings: t('open_settings'),
      onCancel: onClose,
      onOpenSettings: () => {
        onClose?.();
        openAppDeviceSettings();
      },
    });
  return {showPermissionsAlert};
}
