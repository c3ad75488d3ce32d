import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {getIsIntegrationEnabled, saveCurrentIntegrationStatus} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {health} from '@/platform/health';
import {IS_IOS} from '@/platform/target';
import {ScrollView, Switch, Text, XStack, YStack} from '@/ui';

import {AppleHealthLogo} from './logos';
import {SyncButton} from './SyncButton';
import {useHealthIntegration} from './useHealthIntegration';

/** Connects the app to Apple Health, which only an iPhone has: elsewhere the switch stays off. */
export function AppleHealthScreen() {
  const navigation = useNavigation();
  const {bottom} = useSafeAreaInsets();
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  const {t: tError} = useMobileTranslation({keyPrefix: 'error'});
  const {sync, resync} = useHealthIntegration();
  const [isOn, setIsOn] = useState(getIsIntegrationEnabled);
  const [hasError, setHasError] = useState(false);
  const service = t('apple_health');

  const toggle = async (isWanted: boolean) => {
    if (!IS_IOS) {
      setIsOn(false);
      return;
    }
    saveCurrentIntegrationStatus(isWanted);
    setIsOn(isWanted);
    if (!isWanted) return;
    try {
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
    <ScrollView
      f={1}
      bg="$surfaceSecondary"
      contentContainerStyle={{px: '$24', pt: '$24', pb: bottom + 24, gap: '$24', alignItems: 'center'}}
    >
      <AppleHealthLogo size={96} />
      <YStack gap="$12">
        <Text variant="title2" ta="center" accessibilityRole="header">
          {t('connect_to_service', {service})}
        </Text>
        <Text ta="center">{t('service_description', {service})}</Text>
      </YStack>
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
          onCheckedChange={isWanted => void toggle(isWanted)}
        />
      </XStack>
      {hasError && (
        <Text color="$textError" ta="center" role="alert">
          {tError('something_went_wrong')}
        </Text>
      )}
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
    </ScrollView>
  );
}
