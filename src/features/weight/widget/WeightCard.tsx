/*
 * Provides what the weight widgets share: the data they display and the card around it. A widget
 * calls useDisplayedWeightGoal first and renders the placeholder if there is no goal, otherwise it
 * puts its own content in a WeightCard. The card leads to the details screen, and the button in
 * its header to the screen for logging a weight.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {Card, Skeleton} from '@/ui';
import type {CardProps} from '@/ui/display/Card';

import {useWeightGoal} from '../useWeightGoal';
import {type DisplayedWeightGoal, getDisplayedWeightGoal} from './weightProgress';

interface WeightCardProps extends CardProps {
  source: string;
}

/**
 * The remaining props, including the children, are spread after onPress, so a caller that passes
 * its own onPress replaces openDetails and its tracking.
 */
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

/**
 * Both fields are null if loading has finished but the start or current weight is missing. The
 * widget then renders nothing.
 */
export function useDisplayedWeightGoal(): {weightGoal: DisplayedWeightGoal | null; placeholder: React.ReactNode} {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {weightGoalQuery, weightGoalLoading, weightGoalInProgress} = useWeightGoal();
  if (hasLoadFailed(weightGoalQuery, weightGoalQuery.data?.me?.profile?.weightGoal)) {
    return {weightGoal: null, placeholder: <FailedWidget header={t('weight')} query={weightGoalQuery} />};
  }
  return {
    weightGoal: getDisplayedWeightGoal(weightGoalInProgress),
    placeholder: weightGoalLoading ? <Skeleton mx="$16" height={64} borderRadius="$8" /> : null,
  };
}
