import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {AppEnv} from '@/core/env';
import {useLogout} from '@/core/login/useLogout';
import {useMobileTranslation} from '@/i18n';
import {Button, ListItem, ScrollView, Text, YStack} from '@/ui';

export function SettingsScreen() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {bottom} = useSafeAreaInsets();
  return (
    <ScrollView f={1} bg="$surfacePrimary" contentContainerStyle={{pt: '$8', pb: bottom + 24, gap: '$24'}}>
      <Section heading={t('you.settings.preferences')}>
        <SettingsItem
          title={t('you.settings.measurement_system')}
          onPress={() => navigation.navigate('MeasurementSystemSettingsScreen')}
        />
      </Section>
      <LogoutButton />
      <SettingsScreenVersionNumber />
    </ScrollView>
  );
}

function Section({heading, children}: {heading: string; children: ReactNode}) {
  return (
    <YStack>
      <Text variant="title2" mx="$16" mb="$8" accessibilityRole="header">
        {heading}
      </Text>
      {children}
    </YStack>
  );
}

function SettingsItem({title, onPress}: {title: string; onPress: () => void}) {
  return (
    <ListItem
      size="sm"
      title={<Text variant="subtitle1">{title}</Text>}
      endComponent={<ListItem.Icon name="ChevronRightIcon" color="$textSecondary" />}
      onPress={onPress}
    />
  );
}

function LogoutButton() {
  const {logout} = useLogout();
  const {t} = useMobileTranslation({keyPrefix: 'profile'});
  const [isBusy, setIsBusy] = useState(false);

  const handlePress = async () => {
    setIsBusy(true);
    await logout();
    setIsBusy(false); // it failed: the user is still here, and has been told
  };

  return (
    <Button
      colorVariant="ghost"
      alignSelf="center"
      loading={isBusy}
      text={<Button.Text color="$textError">{t('logout')}</Button.Text>}
      onPress={() => void handlePress()}
    />
  );
}

function SettingsScreenVersionNumber() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const commit = AppEnv.gitCommitSha ? `(${AppEnv.gitCommitSha.slice(0, 7)})` : '';
  return (
    <Text ta="center" color="$textTertiary" selectable>
      {t('version', {versionNumber: `${AppEnv.nativeVersion} ${commit}`})}
    </Text>
  );
}
