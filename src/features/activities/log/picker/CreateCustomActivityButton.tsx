/*
 * Renders a bordered row with a single button that starts a custom activity. A press takes one of
 * two paths: if handleChooseActivity was passed, the choice goes back to the caller, otherwise an
 * event is tracked and the log form opens with onComplete as its save callback.
 */
import {useNavigation} from '@react-navigation/native';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {AddEntryButton} from '@/shared/action-sheet';
import type {AppRoutes} from '@/shared/navigation';
import {XStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

type Params = NonNullable<AppRoutes['AddActivityScreen']>;

export function CreateCustomActivityButton({isLoaded, handleChooseActivity, onComplete}: Params & {isLoaded: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const create = () => {
    // Returning here skips both the event and the navigation, so a choice handled by the caller
    // isn't counted as a started log.
    if (handleChooseActivity) return handleChooseActivity({activityType: TrackingActivityType.Custom});
    trackEvent({
      feature: 'ManualTracking',
      action: 'LoggingStarted',
      pageOrScreen: 'LogActivityScreen',
      source: 'LogCustomActivity',
    });
    navigation.navigate('LogActivityScreen', {type: TrackingActivityType.Custom, onSave: onComplete});
  };
  return (
    <ActivityItemContainer my="$32" px="$8" py="$4">
      <AddEntryButton f={1} label={t('create_custom_activity')} isLoaded={isLoaded} onPress={create} />
    </ActivityItemContainer>
  );
}

/**
 * The props are spread last, so a value from the caller replaces a default such as the gap.
 */
const ActivityItemContainer = (props: StackProps) => (
  <XStack gap="$8" ai="center" borderWidth={1} borderColor="$borderPrimary" br="$4" {...props} />
);
