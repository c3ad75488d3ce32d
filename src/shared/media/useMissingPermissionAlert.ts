import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useMessengerTranslation} from '@/i18n';
import {settingsAlert} from '@/platform/settingsAlert';

/** Tells that the camera may not be used, and leads to where that can be changed. */
export function useMissingPermissionAlert() {
  const {t} = useMessengerTranslation();
  const showPermissionsAlert = () =>
    settingsAlert({
      title: t('missing_permissions'),
      message: t('conversation.grant camera permissions'),
      cancel: t('cancel'),
      openSettings: t('open_settings'),
      onOpenSettings: openAppDeviceSettings,
    });
  return {showPermissionsAlert};
}
