import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {saveCurrentIntegrationStatus} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {health} from '@/platform/health';
import {Button, ScrollView, Text, YStack} from '@/ui';

import {GoogleFitLogo, GoogleLogo} from './logos';
import {SyncButton} from './SyncButton';
import {useHealthIntegration} from './useHealthIntegration';

const report = (error: unknown, extra?: Record<string, unknown>) =>
  crashReports.captureException(error, {tags: {module: 'googleFitAuthorizeFail'}, extra});

/** Connects the app to the phone's activities and steps, and disconnects it. */
export function GoogleFitScreen() {
  const navigation = useNavigation();
  const {bottom} = useSafeAreaInsets();
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  const {t: tError} = useMobileTranslation({keyPrefix: 'error'});
  const {
    resync,
    disableGoogleFit,
    isIntegrationsEnabled,
    setIntegrationsEnabled,
    requestGoogleFitPhysicalActivityPermission,
  } = useHealthIntegration();
  const [hasError, setHasError] = useState(false);
  const [isAsking, setIsAsking] = useState(false);

  const signIn = async () => {
    const {success, message} = await health.connect();
    saveCurrentIntegrationStatus(success);
    setIntegrationsEnabled(success);
    if (success) {
      // Whatever comes of it: a sync that may not read asks again, and says what for.
      await requestGoogleFitPhysicalActivityPermission().catch(report);
      return;
    }
    setHasError(Boolean(message));
    report(new Error('The health store refused'), {errorMessage: message});
  };

  const handleSignIn = async () => {
    setIsAsking(true);
    try {
      await signIn();
    } catch (error) {
      setHasError(true);
      report(error, {error});
    }
    setIsAsking(false);
  };

  const syncAndClose = () => {
    resync();
    navigation.goBack();
  };

  return (
    <ScrollView
      f={1}
      bg="$surfacePrimary"
      contentContainerStyle={{px: '$24', pt: '$24', pb: bottom + 24, gap: '$24', alignItems: 'center'}}
    >
      <GoogleFitLogo size={96} />
      <YStack gap="$12">
        <Text variant="title2" ta="center" accessibilityRole="header">
          {t('connect_to_service', {service: t('google_fit')})}
        </Text>
        <Text ta="center">{t('what_is_google_fit')}</Text>
        <Text ta="center">{t('why_connect_google_fit')}</Text>
      </YStack>
      <Button
        colorVariant="ghost"
        alignSelf="stretch"
        borderWidth={1}
        borderColor="$borderPrimary"
        bg={isIntegrationsEnabled ? '$controlsDisabled' : '$white'}
        disabled={isIntegrationsEnabled}
        loading={isAsking}
        startComponent={<GoogleLogo isDisabled={isIntegrationsEnabled} />}
        text={t('sign_in_with_google')}
        onPress={() => void handleSignIn()}
      />
      <Text variant="caption1" color="$textSecondary" ta="center">
        {t('disconnect_google_fit')}
      </Text>
      {hasError && (
        <Text color="$textError" ta="center" role="alert">
          {tError('something_went_wrong')}
        </Text>
      )}
      {isIntegrationsEnabled && (
        <YStack gap="$12" alignItems="center" alignSelf="stretch">
          <SyncButton onPress={syncAndClose} />
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('sync_description')}
          </Text>
          <Button size="sm" colorVariant="ghost" text={t('disable_google_fit')} onPress={disableGoogleFit} />
        </YStack>
      )}
    </ScrollView>
  );
}
