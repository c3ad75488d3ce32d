import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Card, Text, XStack} from '@/ui';
import {FlameEmojiIcon} from '@/ui/illustrations/FlameEmojiIcon';

// oxlint-disable-next-line vexia/no-raw-colors -- a flame is red on every brand
const FLAME_COLOR = '#E55B43';

/** On how many days in a row the client has reached a goal. Leads to what a streak is. */
export function GoalStreakWidget({streakLength}: {streakLength: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'goals.streaks'});
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const navigation = useNavigation();

  const explain = () => {
    trackEvent({feature: 'Streak', action: 'PressOnStreakWidget', pageOrScreen});
    navigation.navigate('CelebrationDescriptionScreen');
  };

  return (
    <Card gap="$4" onPress={explain}>
      <Text variant="subtitle1">{t('current_streak')}</Text>
      <XStack ai="baseline" gap="$4">
        <FlameEmojiIcon size={14} color={FLAME_COLOR} />
        <Text variant="title2">{formatLocaleNumber(streakLength)}</Text>
        <Text variant="body2">{t('day', {count: streakLength})}</Text>
      </XStack>
    </Card>
  );
}

interface GoalStreakProps {
  /** The one that started last. */
  goal: {streak: {length: number | null} | null} | undefined;
}

/** For coaches who want their clients to be praised. */
export function GoalStreak({goal}: GoalStreakProps) {
  const {clientRecognition} = useCoachFeatures();
  const length = goal?.streak?.length;
  return clientRecognition && typeof length === 'number' && <GoalStreakWidget streakLength={length} />;
}
