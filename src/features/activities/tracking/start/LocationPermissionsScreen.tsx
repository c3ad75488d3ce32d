import {StackActions, useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {phoneLocation} from '@/platform/location';
import {useParams} from '@/shared/navigation';
import {Button, Dialog, ScrollView, Text} from '@/ui';

import {RouteIllustration} from '../drawings';
import {useLocationPermission} from '../useLocationPermission';

/** Says what a recording needs, and asks for it. */
export function LocationPermissionsScreen() {
  const params = useParams('LocationPermissionsScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {requestLocationPermission} = useLocationPermission();
  const [loading, setLoading] = useState(false);

  const showWayToSettings = () =>
    Dialog.show({
      title: t('tracker.location_service_disabled_modal_title'),
      description: t('tracker.location_service_disabled_modal_info'),
      submitLabel: t('tracker.go_to_settings'),
      onSubmit: openAppDeviceSettings,
      cancelLabel: t('common.go_back'),
      onCancel: navigation.goBack,
    });

  const allow = async () => {
    setLoading(true);
    try {
      const {status} = await phoneLocation.backgroundPermission.get();
      if (status === 'denied') showWayToSettings();
      else if (await requestLocationPermission()) {
        navigation.dispatch(StackActions.replace('StartActivityScreen', params));
      }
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
      <Text textAlign="center" color="$textSecondary">
        {t('tracker.location_permissions_info')}
      </Text>
      <Button text={t('common.continue')} minWidth={150} loading={loading} onPress={() => void allow()} />
    </ScrollView>
  );
}
