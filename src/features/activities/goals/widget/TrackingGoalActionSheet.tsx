import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useMobileTranslation} from '@/i18n';
import {GPS_TRACKING_ACTIVITIES} from '@/shared/tracking/trackableActivities';
import {ActionSheet} from '@/ui';

import {useStartGPSActivity} from '../../tracking/useStartGPSActivity';
import type {TrackingGoalWithLogs} from '../TrackingGoalItem';
import {useDeleteTrackingGoalConfirmationDialog} from '../useDeleteTrackingGoalConfirmationDialog';

interface TrackingGoalActionSheetProps {
  open: boolean;
  onClose: () => void;
  selectedGoal: TrackingGoalWithLogs | undefined;
}

/** What to do about a goal that any activity serves: be active, log what was done, change the goal or delete one's own. */
export function TrackingGoalActionSheet({open, onClose, selectedGoal}: TrackingGoalActionSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const startGPSActivity = useStartGPSActivity();

  // The sheet keeps its rows while it slides away, and a question about the goal means the one that it was asked for.
  const [goal, setGoal] = useState(selectedGoal);
  if (selectedGoal && selectedGoal !== goal) setGoal(selectedGoal);

  const trackGoal = (action: string) =>
    trackEvent({feature: 'Goals', action, pageOrScreen, activityType: goal?.type ?? undefined});
  const {showDeleteConfirmationDialog} = useDeleteTrackingGoalConfirmationDialog({
    activeGoalId: goal?.id,
    onSuccess: () => trackGoal('GoalDeleted'),
  });

  const editGoal = () => {
    trackGoal('GoalEditFormOpened');
    navigation.navigate('GoalCreationScreen', {editGoalType: goal?.type ?? undefined});
  };
  const deleteGoal = () => {
    trackGoal('GoalDeleteModalOpened');
    showDeleteConfirmationDialog();
  };

  return (
    <ActionSheet open={open} onClose={onClose} description={t('active_time_actions')}>
      {GPS_TRACKING_ACTIVITIES.map(type => (
        <ActionSheet.Item key={type} label={t(`start_gps_${type}`)} onPress={() => void startGPSActivity({type})} />
      ))}
      <ActionSheet.Item label={t('log_past_activity')} onPress={() => navigation.navigate('AddActivityScreen', {})} />
      {goal && <ActionSheet.Item label={t('edit_goal')} onPress={editGoal} />}
      {goal?.createdByClient && <ActionSheet.Item label={t('delete_goal')} destructive onPress={deleteGoal} />}
    </ActionSheet>
  );
}
