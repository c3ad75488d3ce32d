/*
 * Shows a sheet of task categories and leads from the chosen one to the form for a new task. An
 * activity first goes through a screen that picks its type and hands it back to a callback here;
 * the other categories go to the form directly. Both routes build their params on the same base
 * object, so the date and the handler for a created task reach the form either way.
 */
import {StackActions, useNavigation} from '@react-navigation/native';

import {ClientPlannerTaskCategory, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import type {AppRoutes} from '@/shared/navigation';
import {ActionSheet} from '@/ui';

/**
 * The items in the sheet follow this order.
 */
const CATEGORIES = [
  ClientPlannerTaskCategory.Meal,
  ClientPlannerTaskCategory.Activity,
  ClientPlannerTaskCategory.Sleep,
  ClientPlannerTaskCategory.Wellbeing,
  ClientPlannerTaskCategory.Custom,
];

interface ClientPlannerTaskActionSheetProps {
  show: boolean;
  onClose: () => void;
  /** Defaults to today. */
  selectedDate?: Date;
  onTaskCreated?: () => void;
}

/** Lets the user choose a category, then opens the form. */
export function ClientPlannerTaskActionSheet({
  show,
  onClose,
  selectedDate,
  onTaskCreated,
}: ClientPlannerTaskActionSheetProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // The form calls this much later. Use the latest handler.
  const handleTaskCreated = useLatestCallback(() => onTaskCreated?.());
  const newTask = {mode: 'create', selectedDate, onTaskCreated: handleTaskCreated} as const;

  const chooseActivity = ({activityType}: {activityType: TrackingActivityType}) => {
    // A custom activity starts with an empty title, any other one with its translated name.
    const form: AppRoutes['PlannerTaskCreateScreen'] = {
      ...newTask,
      category: ClientPlannerTaskCategory.Activity,
      title: activityType === TrackingActivityType.Custom ? '' : t(`activities.${activityType}`),
      details: {trackingActivityType: activityType},
    };
    // Replaces the activity picker instead of stacking on top of it, so going back from the form
    // doesn't land on the picker.
    navigation.dispatch(StackActions.replace('PlannerTaskCreateScreen', form));
  };
  const openForm = (category: ClientPlannerTaskCategory) => {
    if (category === ClientPlannerTaskCategory.Activity) {
      navigation.navigate('AddActivityScreen', {handleChooseActivity: chooseActivity});
      return;
    }
    // Activities have returned above, so choosing one sends no event from here.
    trackEvent({feature: 'Planner', action: 'TaskFormOpened', pageOrScreen: 'TodayScreen'});
    navigation.navigate('PlannerTaskCreateScreen', {...newTask, category});
  };

  return (
    <ActionSheet open={show} onClose={onClose} description={t('planner.create_task')}>
      {CATEGORIES.map(category => (
        <ActionSheet.Item
          key={category}
          label={t(`planner.task_category.${category}`)}
          onPress={() => openForm(category)}
        />
      ))}
    </ActionSheet>
  );
}
