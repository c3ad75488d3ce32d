/*
 * Lets the user switch the Apple Health import on or off and start a sync by hand. Switching it on
 * saves the status, asks for permission and then syncs, while the sync button calls `resync` and
 * closes the screen. `isOn` starts from the saved status and decides if the sync section is shown.
 */
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {getIsIntegrationEnabled, saveCurrentIntegrationStatus} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {health} from '@/platform/health';
import {IS_IOS} from '@/platform/target';
import {Switch, Text, XStack, YStack} from '@/ui';

import {HealthServicePage} from './HealthServicePage';
import {AppleHealthLogo} from './logos';
import {SyncButton} from './SyncButton';
import {useHealthIntegration} from './useHealthIntegration';

/** Apple Health only exists on iOS. On other platforms, the switch stays off. */
export function AppleHealthScreen() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  const {sync, resync} = useHealthIntegration();
  // The function itself is passed, so React calls it for the first render only.
  const [isOn, setIsOn] = useState(getIsIntegrationEnabled);
  const [hasError, setHasError] = useState(false);
  const service = t('apple_health');

  const toggle = async (isEnabled: boolean) => {
    if (!IS_IOS) {
      setIsOn(false);
      return;
    }
    // Saved and shown before the permission request, so the switch reacts at once. If the request
    // fails, it stays on and the page shows an error.
    saveCurrentIntegrationStatus(isEnabled);
    setIsOn(isEnabled);
    // Switching off ends here, without a permission request or a sync.
    if (!isEnabled) return;
    try {
      // The sync has to wait for this request. If it rejects, `sync` is skipped.
      await health.requestPermission();
      sync();
    } catch {
      setHasError(true);
    }
  };

  const syncAndClose = () => {
    resync();
    navigation.goBack();
  };

  return (
    <HealthServicePage
      logo={<AppleHealthLogo size={96} />}
      service={service}
      texts={[t('service_description', {service})]}
      hasError={hasError}
      bg="$surfaceSecondary"
      control={
        <XStack
          alignSelf="stretch"
          alignItems="center"
          justifyContent="space-between"
          gap="$12"
          p="$16"
          bg="$white"
          borderWidth={1}
          borderColor="$borderPrimary"
          borderRadius="$12"
        >
          <Text variant="subtitle1" flexShrink={1}>
            {t('import_data_description', {service})}
          </Text>
          <Switch
            aria-label={t('import_data_description', {service})}
            checked={isOn}
            onCheckedChange={isEnabled => void toggle(isEnabled)}
          />
        </XStack>
      }
    >
      {isOn && (
        <YStack gap="$12" alignSelf="stretch">
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('enable_health_permissions_description')}
          </Text>
          <SyncButton onPress={syncAndClose} />
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('sync_description')}
          </Text>
        </YStack>
      )}
    </HealthServicePage>
  );
}
