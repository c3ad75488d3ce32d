/*
 * Renders the action sheet of the steps overview, with items to log steps, to edit or create a
 * goal, and whatever useDeleteGoalItem returns for the goal. The parent owns the open state and
 * passes it in with onClose. The presence of activeGoal decides between the edit and the create
 * item, so the two never appear together.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/ui';

import {useDeleteGoalItem} from '../goals/useDeleteGoalItem';

const analytics = {pageOrScreen: 'StepsOverviewScreen', activityType: 'steps'};

interface ActivityActionSheetStepsProps {
  showStepsMenu: boolean;
  onClose: () => void;
  activeGoal: {id: string; createdByClient: boolean | null} | undefined;
}

export function ActivityActionSheetSteps({showStepsMenu, onClose, activeGoal}: ActivityActionSheetStepsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  // Hooks can't be called conditionally, so this runs without a goal too and gets undefined then.
  const deleteItem = useDeleteGoalItem({goal: activeGoal, closesScreen: true, analytics});

  const logSteps = () => {
    trackEvent({
      ...analytics,
      feature: 'ActivityOverview',
      action: 'LoggingStarted',
      source: 'NavigationHeaderActionSheet',
    });
    navigation.navigate('LogStepsScreen');
  };

  return (
    <ActionSheet open={showStepsMenu} onClose={onClose} description={t('steps_actions')}>
      <ActionSheet.Item label={t('log_steps')} onPress={logSteps} />
      {activeGoal ? (
        <ActionSheet.Item
          label={t('edit_step_goal')}
          onPress={() => navigation.navigate('GoalCreationScreen', {editGoalType: 'steps'})}
        />
      ) : (
        <ActionSheet.Item label={t('create_a_goal')} onPress={() => navigation.navigate('GoalCreationScreen')} />
      )}
      {deleteItem}
    </ActionSheet>
  );
}
