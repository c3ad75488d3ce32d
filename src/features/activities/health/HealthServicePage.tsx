/*
 * Lays out the page for connecting a health service: logo, heading, paragraphs, control, an
 * optional error and extra content, from top to bottom. It holds no state of its own, so the
 * caller decides what the control does and when the error appears.
 */
import type {ReactNode} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {ScrollView, Text, YStack} from '@/ui';

interface HealthServicePageProps {
  logo: ReactNode;
  service: string;
  /**
   * One paragraph each. The text doubles as the React key, so the entries must differ from each
   * other.
   */
  texts: string[];
  control: ReactNode;
  hasError: boolean;
  bg: '$surfacePrimary' | '$surfaceSecondary';
  children: ReactNode;
}

export function HealthServicePage({logo, service, texts, control, hasError, bg, children}: HealthServicePageProps) {
  // Added to the bottom padding of 24, so the last child can scroll clear of the system's bottom
  // inset.
  const {bottom} = useSafeAreaInsets();
  const {t} = useMobileTranslation();
  return (
    <ScrollView
      f={1}
      bg={bg}
      contentContainerStyle={{px: '$24', pt: '$24', pb: bottom + 24, gap: '$24', alignItems: 'center'}}
    >
      {logo}
      <YStack gap="$12">
        <Text variant="title2" ta="center" accessibilityRole="header">
          {t('integration.connect_to_service', {service})}
        </Text>
        {texts.map(text => (
          <Text key={text} ta="center">
            {text}
          </Text>
        ))}
      </YStack>
      {control}
      {hasError && (
        <Text color="$textError" ta="center" role="alert">
          {t('error.something_went_wrong')}
        </Text>
      )}
      {children}
    </ScrollView>
  );
}
