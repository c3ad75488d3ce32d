/*
 * Offers the actions for one GPS activity: recording it, logging a past one, and creating, editing
 * or deleting its goal. The parent owns the visibility through `show` and `onClose`. The goal
 * decides between the edit and the create item, while the delete item comes ready-made from a hook
 * and is rendered last.
 */
import {useNavigation} from '@react-navigation/native';

import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {toMidSentence, useLocale, useMobileTranslation} from '@/i18n';
import type {GPSActivityType} from '@/shared/tracking/trackableActivities';
import {ActionSheet} from '@/ui';

import {useDeleteGoalItem} from '../../goals/useDeleteGoalItem';
import {useStartGPSActivity} from '../../tracking/useStartGPSActivity';

interface ActivityActionSheetProps {
  show: boolean;
  onClose: () => void;
  activityType: GPSActivityType;
  /**
   * Undefined if there is no goal to edit. The create item then takes the place of the edit item,
   * and opens the goal screen without a preselected type.
   */
  activeGoal: {id: string; createdByClient: boolean | null} | undefined;
}

export function ActivityActionSheet({show, onClose, activityType, activeGoal}: ActivityActionSheetProps) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {pageOrScreen} = useNavigationScreen();
  const navigation = useNavigation();
  const startGPSActivity = useStartGPSActivity();

  // Hooks can't be called conditionally, so this also runs without a goal and passes undefined on.
  const deleteItem = useDeleteGoalItem({
    goal: activeGoal,
    closesScreen: true,
    analytics: {pageOrScreen, activityType},
  });

  // The name is inserted into longer labels, so it needs the form used within a sentence.
  const name = toMidSentence(t(`activities.${activityType}`), locale);
  return (
    <ActionSheet open={show} onClose={onClose} description={t('goals.goal_actions')}>
      <ActionSheet.Item
        label={t('activities.start_gps_activity', {activityType: name})}
        onPress={() => void startGPSActivity({type: activityType})}
      />
      <ActionSheet.Item
        label={t('activities.log_past_activity', {activityType: name})}
        onPress={() => navigation.navigate('LogActivityScreen', {type: activityType})}
      />
      {activeGoal ? (
        <ActionSheet.Item
          label={t('goals.edit_activity_goal', {activityName: name})}
          onPress={() => navigation.navigate('GoalCreationScreen', {editGoalType: activityType})}
        />
      ) : (
        <ActionSheet.Item label={t('goals.create_a_goal')} onPress={() => navigation.navigate('GoalCreationScreen')} />
      )}
      {deleteItem}
    </ActionSheet>
  );
}
