import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {saveCurrentIntegrationStatus} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {health} from '@/platform/health';
import {Button, Text, YStack} from '@/ui';

import {GoogleFitLogo} from './logos';
import {HealthServicePage} from './HealthServicePage';
import {SyncButton} from './SyncButton';
import {useHealthIntegration} from './useHealthIntegration';

const report = (error: unknown, extra?: Record<string, unknown>) =>
  crashReports.captureException(error, {tags: {module: 'googleFitAuthorizeFail'}, extra});

/** Connects the app to the phone's activities and steps, and disconnects it. */
export function GoogleFitScreen() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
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
    const {success, message, isMissing} = await health.connect();
    saveCurrentIntegrationStatus(success);
    setIntegrationsEnabled(success);
    if (success) {
      // Whatever comes of it: a sync that may not read asks again, and says what for.
      await requestGoogleFitPhysicalActivityPermission().catch(report);
      return;
    }
    if (isMissing) {
      await health.openSettings();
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
    <HealthServicePage
      logo={<GoogleFitLogo size={96} />}
      service={t('google_fit')}
      texts={[t('what_is_google_fit'), t('why_connect_google_fit')]}
      hasError={hasError}
      bg="$surfacePrimary"
      control={
        <>
          <Button
            colorVariant="ghost"
            alignSelf="stretch"
            borderWidth={1}
            borderColor="$borderPrimary"
            bg={isIntegrationsEnabled ? '$controlsDisabled' : '$white'}
            disabled={isIntegrationsEnabled}
            loading={isAsking}
            text={t('sign_in_with_google')}
            onPress={() => void handleSignIn()}
          />
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('disconnect_google_fit')}
          </Text>
        </>
      }
    >
      {isIntegrationsEnabled && (
        <YStack gap="$12" alignItems="center" alignSelf="stretch">
          <SyncButton onPress={syncAndClose} />
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('sync_description')}
          </Text>
          <Button size="sm" colorVariant="ghost" text={t('disable_google_fit')} onPress={disableGoogleFit} />
        </YStack>
      )}
    </HealthServicePage>
  );
}
