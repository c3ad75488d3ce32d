/*
 * Turns a task's category into a coloured square with an icon. Activities have no fixed icon, so
 * theirs follows from the activity type, which is read from the task's metadata. The function that
 * reads it is also used when completing a task, to decide whether an activity must be logged
 * first.
 */
import type {PlannerTaskIcon_TaskFragment} from '@/api/operations/planner/PlannerTask.generated';
import {ClientPlannerTaskCategory, type TrackingActivityType} from '@/api/schemaTypes.generated';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {Avatar} from '@/ui';

/**
 * `as const` keeps the literal names and lets the `in` check in `PlannerIcon` tell the styles with
 * an icon from the one without.
 */
const categoryStyles = {
  [ClientPlannerTaskCategory.Activity]: {bg: '$iconSquareOrange'},
  [ClientPlannerTaskCategory.Custom]: {bg: '$iconSquareBlue', icon: 'TaskIcon'},
  [ClientPlannerTaskCategory.Meal]: {bg: '$iconSquareGreen', icon: 'NutritionIcon'},
  [ClientPlannerTaskCategory.Sleep]: {bg: '$iconSquareGrey', icon: 'SleepIcon'},
  [ClientPlannerTaskCategory.Wellbeing]: {bg: '$iconSquarePink', icon: 'WellbeingIcon'},
} as const;

interface PlannerIconProps {
  category: ClientPlannerTaskCategory;
  /** Selects the icon for activities. */
  activityType?: TrackingActivityType | null;
}

export function PlannerIcon({category, activityType}: PlannerIconProps) {
  // A newer server may send other categories.
  const style = categoryStyles[category] ?? categoryStyles[ClientPlannerTaskCategory.Custom];
  // Sleep gives 'SleepIcon' right here; Activity has no `icon` key and is looked up by type.
  const icon = 'icon' in style ? style.icon : getActivityIconName(activityType);
  return <Avatar bg={style.bg} icon={<Avatar.Icon name={icon} />} />;
}

export const PlannerTaskIcon = ({task}: {task: PlannerTaskIcon_TaskFragment}) => (
  <PlannerIcon category={task.category} activityType={getTaskActivityType(task)} />
);

/** Undefined for tasks that aren't activities. */
export function getTaskActivityType({metadata}: Pick<PlannerTaskIcon_TaskFragment, 'metadata'>) {
  switch (metadata?.__typename) {
    case 'ClientPlannerTaskActivityMetadata':
      return metadata.trackingActivityType;
    case 'ClientPlannerTaskTrainingMetadata':
      // Undefined too if the training task has no session.
      return metadata.workoutSession?.trackingActivityType;
    default:
      return undefined;
  }
}
