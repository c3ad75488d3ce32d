import type {PlannerTaskIcon_TaskFragment} from '@/api/operations/planner/PlannerTask.generated';
import {ClientPlannerTaskCategory, type TrackingActivityType} from '@/api/schemaTypes.generated';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {Avatar} from '@/ui';

const looks = {
  [ClientPlannerTaskCategory.Activity]: {bg: '$iconSquareOrange'},
  [ClientPlannerTaskCategory.Custom]: {bg: '$iconSquareBlue', icon: 'TaskIcon'},
  [ClientPlannerTaskCategory.Meal]: {bg: '$iconSquareGreen', icon: 'NutritionIcon'},
  [ClientPlannerTaskCategory.Sleep]: {bg: '$iconSquareGrey', icon: 'SleepIcon'},
  [ClientPlannerTaskCategory.Wellbeing]: {bg: '$iconSquarePink', icon: 'WellbeingIcon'},
} as const;

interface PlannerIconProps {
  category: ClientPlannerTaskCategory;
  /** Gives an activity its own icon. */
  activityType?: TrackingActivityType | null;
}

export function PlannerIcon({category, activityType}: PlannerIconProps) {
  // The server may know more categories one day.
  const look = looks[category] ?? looks[ClientPlannerTaskCategory.Custom];
  const icon = 'icon' in look ? look.icon : getActivityIconName(activityType);
  return <Avatar bg={look.bg} icon={<Avatar.Icon name={icon} />} />;
}

/** A task's kind as a coloured square. */
export const PlannerTaskIcon = ({task}: {task: PlannerTaskIcon_TaskFragment}) => (
  <PlannerIcon category={task.category} activityType={getTaskActivityType(task)} />
);

/** What is done in a task; nothing for one that is no activity. */
export function getTaskActivityType({metadata}: Pick<PlannerTaskIcon_TaskFragment, 'metadata'>) {
  switch (metadata?.__typename) {
    case 'ClientPlannerTaskActivityMetadata':
      return metadata.trackingActivityType;
    case 'ClientPlannerTaskTrainingMetadata':
      return metadata.workoutSession?.trackingActivityType;
    default:
      return undefined;
  }
}
