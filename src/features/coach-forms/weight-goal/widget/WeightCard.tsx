/*
 * Supplies what the weight widgets share: a frame with a button for logging and a pressable card,
 * and a hook that decides between a goal and a placeholder. A widget calls the hook first, returns
 * the placeholder if there is no goal to show, and otherwise draws its own content inside the
 * frame. The data comes from useWeightGoal and passes through getShownWeightGoal, which gives null
 * while a weight is missing.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {Card, Skeleton} from '@/ui';
import type {CardProps} from '@/ui/display/Card';

import {useWeightGoal} from '../useWeightGoal';
import {getShownWeightGoal, type ShownWeightGoal} from './weightProgress';

interface WeightCardProps extends CardProps {
  /** Which widget is pressed, for the statistics. */
  source: string;
}

/** The frame of both weight widgets: "Log weight" above, a card that leads to the details below. */
export function WeightCard({source, ...card}: WeightCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();

  const openDetails = () => {
    navigation.navigate('WeightGoalDetailsScreen');
    trackEvent({
      feature: 'MeasurementTracking',
      action: 'WidgetPressed',
      pageOrScreen: 'YouScreen',
      source,
      trackingWeight: 'true',
    });
  };

  // The caller's props are spread after onPress, so an onPress among them would replace the way to
  // the details.
  return (
    <WidgetHeader
      mx="$16"
      header={t('weight')}
      rightElement={
        <WidgetHeaderButton
          text={t('log_weight')}
          onPress={() => navigation.navigate('CreateNewWeightMeasurementScreen')}
        />
      }
    >
      <Card onPress={openDetails} {...card} />
    </WidgetHeader>
  );
}

/** Gives the goal to draw, or what stands in its place. */
export function useShownWeightGoal(): {shown: ShownWeightGoal | null; placeholder: React.ReactNode} {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {weightGoalQuery, weightGoalLoading, weightGoalInProgress} = useWeightGoal();
  // Checked before anything else, so that a failure is shown with its query and not as a missing
  // goal.
  if (hasLoadFailed(weightGoalQuery, weightGoalQuery.data?.me?.profile?.weightGoal)) {
    return {shown: null, placeholder: <FailedWidget header={t('weight')} query={weightGoalQuery} />};
  }
  // Both can be null: once loading is over without a goal or a weight, the widget draws nothing.
  // If both are set, the goal wins, as the widgets return the placeholder only without one.
  return {
    shown: getShownWeightGoal(weightGoalInProgress),
    placeholder: weightGoalLoading ? <Skeleton mx="$16" height={64} borderRadius="$8" /> : null,
  };
}
