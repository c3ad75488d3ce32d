/*
 * Shows why the location is needed and asks for it when the user continues. A successful request
 * replaces this screen with the start screen and hands over the same params. Otherwise the
 * permission is read again to choose between two dialogs, both of which lead to the device
 * settings: one for missing access, one for access that is only approximate.
 */
import {StackActions, useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {phoneLocation} from '@/platform/location';
import {useParams} from '@/shared/navigation';
import {Button, Dialog, ScrollView, Text} from '@/ui';

import {RouteIllustration} from '../trackingIcons';
import {useLocationPermission} from '../useLocationPermission';

/** Explains why the app needs the location before requesting it. Google Play requires this for background location. */
export function LocationPermissionsScreen() {
  const params = useParams('LocationPermissionsScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {requestLocationPermission} = useLocationPermission();
  const [loading, setLoading] = useState(false);

  // Cancelling also goes back from this screen, not just from the dialog.
  const promptToOpenSettings = ({title, description}: {title: string; description: string}) =>
    Dialog.show({
      title,
      description,
      submitLabel: t('tracker.go_to_settings'),
      onSubmit: openAppDeviceSettings,
      cancelLabel: t('common.go_back'),
      onCancel: navigation.goBack,
    });

  const promptForLocationAccess = () =>
    promptToOpenSettings({
      title: t('tracker.location_service_disabled_modal_title'),
      description: t('tracker.location_service_disabled_modal_info'),
    });
  const promptForPreciseLocation = () =>
    promptToOpenSettings({
      title: t('tracker.location_permissions_header_info'),
      description: t('tracker.precise_location_disabled_modal_info'),
    });

  // Every path ends in `finally`, including the early returns, so the button stops loading even
  // when a dialog opens or an error is reported.
  const allow = async () => {
    setLoading(true);
    try {
      // Read before the request, because the request can change the status. Going from
      // undetermined to denied means that the user has just refused, so no dialog follows. Denied
      // both before and after means that asking again had no effect, so the settings are offered.
      const before = await phoneLocation.permission.get();
      const {status} = await phoneLocation.backgroundPermission.get();
      // With background access denied, the request is skipped and the settings are offered right
      // away.
      if (status === 'denied') {
        promptForLocationAccess();
        return;
      }
      if (await requestLocationPermission()) {
        // Replaces this screen, so going back from the start screen doesn't return to the
        // explanation.
        navigation.dispatch(StackActions.replace('StartActivityScreen', params));
        return;
      }
      // Access can be granted and still be imprecise, so both values are checked.
      const {granted, isPrecise} = await phoneLocation.permission.get();
      if (granted && !isPrecise) promptForPreciseLocation();
      // Android doesn't show the dialog after a second refusal, so the button would do nothing.
      if (!granted && before.status === 'denied') promptForLocationAccess();
    } catch (error) {
      crashReports.captureException(error, {tags: {module: 'onAllowPress'}});
    } finally {
      setLoading(false);
    }
  };

  return (
    <ScrollView
      f={1}
      bg="$surfacePrimary"
      contentContainerStyle={{flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 16}}
    >
      <RouteIllustration />
      <Text variant="subtitle1Bold" textAlign="center">
        {t('tracker.location_permissions_header')}
      </Text>
      <Text textAlign="center">{t('tracker.location_permissions_description')}</Text>
      <Text textAlign="center" color="$textSecondary">
        {t('tracker.location_permissions_info')}
      </Text>
      <Button text={t('common.continue')} minWidth={150} loading={loading} onPress={() => void allow()} />
    </ScrollView>
  );
}
