import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useMessengerTranslation} from '@/i18n';
import {settingsAlert} from '@/platform/settingsAlert';

interface PermissionsAlert {
  /** Which permissions are missing: the camera's, if not given. */
  message?: string;
  /** Whatever was pressed. */
  onClose?: () => void;
}

/** Tells that a picture or video can't be taken, and leads to where that can be changed. */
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
