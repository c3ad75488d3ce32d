import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/ui';

import {useDeleteTrackingGoalConfirmationDialog} from '../goals/useDeleteTrackingGoalConfirmationDialog';

const analytics = {pageOrScreen: 'StepsOverviewScreen', activityType: 'steps'};

interface ActivityActionSheetStepsProps {
  showStepsMenu: boolean;
  onClose: () => void;
  activeGoal: {id: string; createdByClient: boolean | null} | undefined;
}

/** What a client can do about steps: log some, and change the goal or delete one of their own. */
export function ActivityActionSheetSteps({showStepsMenu, onClose, activeGoal}: ActivityActionSheetStepsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const {showDeleteConfirmationDialog} = useDeleteTrackingGoalConfirmationDialog({
    activeGoalId: activeGoal?.id,
    closesScreen: true,
    onSuccess: () => trackEvent({...analytics, feature: 'Goals', action: 'GoalDeleted'}),
  });

  const logSteps = () => {
    trackEvent({
      ...analytics,
      feature: 'ActivityOverview',
      action: 'LoggingStarted',
      source: 'NavigationHeaderActionSheet',
    });
    navigation.navigate('LogStepsScreen');
  };
  const deleteGoal = () => {
    trackEvent({...analytics, feature: 'Goals', action: 'GoalDeleteModalOpened'});
    showDeleteConfirmationDialog();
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
      {activeGoal?.createdByClient && <ActionSheet.Item label={t('delete_goal')} destructive onPress={deleteGoal} />}
    </ActionSheet>
  );
}
