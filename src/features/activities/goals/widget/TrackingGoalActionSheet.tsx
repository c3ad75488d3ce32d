/*
 * Shows the actions for a goal that was selected in the widget: start a GPS activity, log a past
 * one, edit the goal or delete it. The parent decides when the sheet is open, but the sheet works
 * with its own copy of the goal, which analytics, editing and deletion all use.
 */
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useMobileTranslation} from '@/i18n';
import {GPS_TRACKING_ACTIVITIES} from '@/shared/tracking/trackableActivities';
import {ActionSheet} from '@/ui';

import {useStartGPSActivity} from '../../tracking/useStartGPSActivity';
import type {TrackingGoalWithLogs} from '../TrackingGoalItem';
import {useDeleteGoalItem} from '../useDeleteGoalItem';

interface TrackingGoalActionSheetProps {
  open: boolean;
  onClose: () => void;
  selectedGoal: TrackingGoalWithLogs | undefined;
}

export function TrackingGoalActionSheet({open, onClose, selectedGoal}: TrackingGoalActionSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const startGPSActivity = useStartGPSActivity();

  // Keep the last goal while the sheet closes and while the delete dialog is open.
  const [goal, setGoal] = useState(selectedGoal);
  // Setting state while rendering makes React render again right away, so the previous goal is
  // never shown for a new selection. The comparison stops this after one round, when both are the
  // same object.
  if (selectedGoal && selectedGoal !== goal) setGoal(selectedGoal);

  const analytics = {pageOrScreen, activityType: goal?.type ?? undefined};
  const deleteItem = useDeleteGoalItem({goal, analytics});
  const editGoal = () => {
    trackEvent({...analytics, feature: 'Goals', action: 'GoalEditFormOpened'});
    // The form finds the goal by its type, so no id is passed.
    navigation.navigate('GoalCreationScreen', {editGoalType: goal?.type ?? undefined});
  };

  return (
    <ActionSheet open={open} onClose={onClose} description={t('active_time_actions')}>
      {GPS_TRACKING_ACTIVITIES.map(type => (
        <ActionSheet.Item key={type} label={t(`start_gps_${type}`)} onPress={() => void startGPSActivity({type})} />
      ))}
      <ActionSheet.Item label={t('log_past_activity')} onPress={() => navigation.navigate('AddActivityScreen', {})} />
      {goal && <ActionSheet.Item label={t('edit_goal')} onPress={editGoal} />}
      {deleteItem}
    </ActionSheet>
  );
}
