/*
 * Explains streaks and the streak freeze bonus in two fixed blocks of translated text, and goes
 * back when the button is pressed.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {FooterButton, ScrollView, Text, YStack} from '@/ui';

export function CelebrationDescriptionScreen() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  // The button is outside the ScrollView, so it stays in place while the text scrolls.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <ScrollView f={1} contentContainerStyle={{p: '$24', pb: 128, gap: '$16'}}>
        <Topic title={t('you.streakTab')} text={t('goals.streaks.streak_description')} />
        <Topic title={t('goals.streaks.streak_freeze_bonus')} text={t('goals.streaks.streak_freeze_description')} />
      </ScrollView>
      <FooterButton text={t('common.ok')} onPress={() => navigation.goBack()} />
    </YStack>
  );
}

/**
 * The header role lets screen readers announce the title as a heading.
 */
const Topic = ({title, text}: {title: string; text: string}) => (
  <YStack gap="$12">
    <Text variant="headline" accessibilityRole="header">
      {title}
    </Text>
    <Text variant="subtitle1">{text}</Text>
  </YStack>
);
