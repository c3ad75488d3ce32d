/*
 * Shows the rest before the next exercise as a countdown and returns to the previous screen when
 * the time is up or the user skips. Both ways go back through `runWhenFocused`, so a screen opened
 * on top isn't closed in place of this one.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {LegacyButton} from '@/ui/legacy';

import {ActivityScreenTimer} from './ActivityScreenTimer';
import {useRunWhenFocused} from './useRunWhenFocused';

export function RestAfterExerciseScreen() {
  const {duration, cardHeader, cardText} = useParams('RestAfterExerciseScreen');
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  const runWhenFocused = useRunWhenFocused();

  const goBack = () => runWhenFocused(navigation.goBack);
  const skip = () => {
    // Ignore a double tap.
    if (!navigation.isFocused()) return;
    // Going back takes the focus from this screen, so the check above stops a second tap before it
    // can go back or be tracked again.
    goBack();
    trackEvent({feature: 'WorkoutTracker', action: 'RestSkipped', pageOrScreen: 'WorkoutTrackerScreen'});
  };
  return (
    <ActivityScreenTimer
      duration={duration}
      bottomHeader={t('activity.next_exercise')}
      cardHeader={cardHeader}
      cardText={cardText}
      clockLabel={t('activity.rest')}
      isPlaying
      isCountDown
      showStartCountDown={false}
      onComplete={goBack}
    >
      <LegacyButton variant="outline" size="lg" minWidth={160} onPress={skip}>
        {t('skip_button')}
      </LegacyButton>
    </ActivityScreenTimer>
  );
}
