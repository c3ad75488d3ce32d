/*
 * Offers the actions of the weight details screen in a sheet: logging a weight and, depending on
 * the client's product, editing the goal. The parent owns the open state, and the sheet asks it to
 * close through `onClose`. Both actions navigate to another screen.
 */
import {useNavigation} from '@react-navigation/native';

import {CoachProductType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/ui';

interface WeightGoalDetailsScreenActionSheetProps {
  open: boolean;
  onClose: () => void;
}

/** In personal coaching, only the coach can change the goal. */
export function WeightGoalDetailsScreenActionSheet({open, onClose}: WeightGoalDetailsScreenActionSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {trackEvent} = useAnalyticsTracker();
  const {productType} = useProfile();
  const navigation = useNavigation();

  // Tracks the start here, while `useSaveWeight` tracks the submission. Navigating without a
  // `weightLog` opens the form for a new log instead of an edit.
  const logWeight = () => {
    trackEvent({
      feature: 'MeasurementTracking',
      action: 'LoggingStarted',
      pageOrScreen: 'WeightGoalDetailsScreen',
      source: 'NavigationHeader',
      trackingWeight: 'true',
    });
    navigation.navigate('CreateNewWeightMeasurementScreen');
  };

  return (
    <ActionSheet open={open} onClose={onClose} description={t('weight_progress_actions')}>
      <ActionSheet.Item label={t('log_weight')} onPress={logWeight} />
      {productType !== CoachProductType.PersonalCoaching && (
        <ActionSheet.Item label={t('edit_weight_goal')} onPress={() => navigation.navigate('WeightGoalEditScreen')} />
      )}
    </ActionSheet>
  );
}
