import type {ActivityLogFragment as ActivityLog} from '@/api/operations/activities/ActivityLog.generated';
import type {TrackingActivityLogByDate, TrackingActivityType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import type {GPSActivityType} from '@/shared/tracking/trackableActivities';

import {useActivityHistoryScreens, useActivityLogScreens} from './log/screens';
import type {LogStepsParams} from './steps/LogStepsScreen';
import {useLocationTrackingScreens} from './tracking/screens';
import type {Track} from './tracking/track';

/** Runs before the screen closes. If it fails, only this step is retried, because the entry has already been saved. */
type AfterSave = () => void | Promise<void>;

/** Passed through all screens of a recording. */
export interface GPSActivityParams {
  type: GPSActivityType;
  /** The planner task to complete. If the app restarts, the save screen completes it instead of calling `onSave`. */
  taskId?: string;
  /** Completes the task after saving, then navigates. The save screen shows an error if it fails. */
  onSave?: AfterSave;
}

interface GPSCreateActivityParams extends GPSActivityParams {
  routeCoordinates: Track;
  /** In metres per second, without pauses. 0 if nothing was measured. */
  avgPace: number;
  distanceInMeters: number;
  /** Whole seconds, without pauses. */
  durationInSeconds: number;
  /** 0 if it can't be estimated. */
  energyInCalories: number;
  /** When the recording ended. Determines the activity's date, however late it's saved. */
  endedAt: number;
  /** Set if the screen reopens after a failed save. The server may have received the activity anyway. */
  wasSent?: boolean;
  comment?: string;
  rating?: number | null;
}

interface LogActivityParams {
  type: TrackingActivityType;
  customActivityName?: string;
  /** Set when editing. */
  activity?: ActivityLog;
  /** When the planner task is due. The form starts with this date. */
  plannedAt?: string;
  /** Completes the planner task after saving. The form shows an error if it fails. */
  onSave?: AfterSave;
  /** Adds a "Skip" button, and runs when the client skips logging. */
  onSkip?: AfterSave;
}

interface YourActivitiesParams {
  profileId: string;
  from?: string;
  to?: string;
  byDate?: TrackingActivityLogByDate;
  disableEditing?: boolean;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ActivityOverviewActivityScreen: {activityType: TrackingActivityType};
      StepsOverviewScreen: undefined;
      StepsOverviewLogsHistoryScreen: undefined;
      LogStepsScreen: LogStepsParams | undefined;
      GoalCreationScreen:
        | {
            editGoalType?: TrackingGoalType;
            /** Called after saving, instead of closing the screen. */
            onComplete?: () => void;
          }
        | undefined;
      YourActivitiesScreen: YourActivitiesParams;
      AddActivityScreen:
        | {
            /** Passed to the log form as `onSave`. */
            onComplete?: AfterSave;
            /** Receives the selection instead of the log form. */
            handleChooseActivity?: (choice: {activityType: TrackingActivityType}) => void;
          }
        | undefined;
      LogActivityScreen: LogActivityParams;
      StartActivityScreen: GPSActivityParams;
      LocationPermissionsScreen: GPSActivityParams;
      GPSActivityTrackerScreen: GPSActivityParams;
      GPSCreateActivityTrackerScreen: GPSCreateActivityParams;
      ActivityTrackerSummaryScreen: {activityId: string; disableEditing?: boolean};
      ActivityTrackerMapScreen: {routeCoordinates: Track};
      CelebrationDescriptionScreen: undefined;
    }
  }
}

const getActivityOverviewActivityScreen = lazyScreen(
  async () => (await import('./overview/ActivityOverviewActivityScreen')).ActivityOverviewActivityScreen,
);
const getStepsOverviewScreen = lazyScreen(
  async () => (await import('./steps/StepsOverviewScreen')).StepsOverviewScreen,
);
const getStepsOverviewLogsHistoryScreen = lazyScreen(
  async () => (await import('./steps/StepsOverviewLogsHistoryScreen')).StepsOverviewLogsHistoryScreen,
);
const getLogStepsScreen = lazyScreen(async () => (await import('./steps/LogStepsScreen')).LogStepsScreen);
const getGoalCreationScreen = lazyScreen(
  async () => (await import('./goals/creation/GoalCreationScreen')).GoalCreationScreen,
);

/** Coaches can only open a client's activity history, from a chat. */
export function useActivityTrackingScreens({Stack}: {Stack: AppStack}) {
  const {isClient} = useUser();
  const historyScreens = useActivityHistoryScreens({Stack});
  const logScreens = useActivityLogScreens({Stack});
  const locationTrackingScreens = useLocationTrackingScreens({Stack});
  return (
    <>
      {historyScreens}
      {isClient && logScreens}
      {isClient && locationTrackingScreens}
    </>
  );
}

export const useTrackingGoalsScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="GoalCreationScreen"
    getComponent={getGoalCreationScreen}
    options={{title: '', headerVariant: 'secondary', presentation: 'modal', headerShadowVisible: false}}
  />
);

export function useActivityOverviewScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  const goalsScreens = useTrackingGoalsScreens({Stack});
  const activityTrackingScreens = useActivityTrackingScreens({Stack});
  return (
    <>
      <Stack.Group screenOptions={{headerVariant: 'secondary'}}>
        <Stack.Screen
          name="ActivityOverviewActivityScreen"
          getComponent={getActivityOverviewActivityScreen}
          options={({route}) => ({
            title: t(`activities.${route.params.activityType}`),
            animation: 'slide_from_right',
            headerShadowVisible: false,
          })}
        />
        <Stack.Screen
          name="StepsOverviewScreen"
          getComponent={getStepsOverviewScreen}
          options={{title: t('activity_overview.steps'), animation: 'slide_from_right', headerShadowVisible: false}}
        />
        <Stack.Screen
          name="StepsOverviewLogsHistoryScreen"
          getComponent={getStepsOverviewLogsHistoryScreen}
          options={{title: t('activity_overview.steps_history'), presentation: 'card'}}
        />
        <Stack.Screen
          name="LogStepsScreen"
          getComponent={getLogStepsScreen}
          options={{title: t('integration.steps'), presentation: 'modal'}}
        />
      </Stack.Group>
      {goalsScreens}
      {activityTrackingScreens}
    </>
  );
}
