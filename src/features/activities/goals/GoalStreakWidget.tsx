/*
 * Shows the length of a goal streak on a card that opens an explanation when pressed. `GoalStreak`
 * decides whether there is anything to show, and the widget itself takes a plain number and draws
 * it unconditionally.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Card, Text, XStack} from '@/ui';
import {FlameEmojiIcon} from '@/ui/illustrations/FlameEmojiIcon';

// oxlint-disable-next-line vexia/no-raw-colors -- flames are red for every brand
const FLAME_COLOR = '#E55B43';

export function GoalStreakWidget({streakLength}: {streakLength: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'goals.streaks'});
  const {trackEvent} = useAnalyticsTracker();
  // The event names the place the widget is shown in, so it can be used on several screens.
  const {pageOrScreen} = useNavigationScreen();
  const navigation = useNavigation();

  const openDescription = () => {
    trackEvent({feature: 'Streak', action: 'PressOnStreakWidget', pageOrScreen});
    navigation.navigate('CelebrationDescriptionScreen');
  };

  return (
    <Card gap="$4" onPress={openDescription}>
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
  /** The most recently started goal. */
  goal: {streak: {length: number | null} | null} | undefined;
}

/** Only shown if the coach has enabled client recognition. */
export function GoalStreak({goal}: GoalStreakProps) {
  const {clientRecognition} = useCoachFeatures();
  // Undefined without a goal or streak, and possibly null within one.
  const length = goal?.streak?.length;
  // Checks the type and not truthiness, so a length of 0 still shows the card with "0". For null
  // or undefined the result is false, which React renders as nothing.
  return clientRecognition && typeof length === 'number' && <GoalStreakWidget streakLength={length} />;
}
