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

/**
 * What the caller does next, before the screen closes. Should it fail, it alone is tried again: what was entered is saved already.
 */
type WhenSaved = () => void | Promise<void>;

/** Handed on unchanged from one screen of a recording to the next. */
export interface GPSActivityParams {
  type: GPSActivityType;
  /** The planner's task that it fulfils. Should the app end meanwhile, the save screen completes it in place of `onSave`. */
  taskId?: string;
  /** Completes the task once the activity is saved, and leads on in place of the save screen. That one tells when it fails. */
  onSave?: WhenSaved;
}

interface GPSCreateActivityParams extends GPSActivityParams {
  routeCoordinates: Track;
  /** Metres a second over the time without pauses; 0 when nothing was measured. */
  avgPace: number;
  distanceInMeters: number;
  /** Whole seconds, without pauses. */
  durationInSeconds: number;
  /** 0 when it can't be estimated. */
  energyInCalories: number;
  /** When the recording ended: the activity belongs to that day, however late it is saved. */
  endedAt: number;
  /** Set if it comes back from a failed save. The server may have it all the same. */
  wasSent?: boolean;
  comment?: string;
  rating?: number | null;
}

interface LogActivityParams {
  type: TrackingActivityType;
  /** Of an activity of the type "custom". */
  customActivityName?: string;
  /** An activity to correct. */
  activity?: ActivityLog;
  /** When the task that it fulfils was planned: the form begins with its day. */
  plannedAt?: string;
  /** Completes the task once the activity is saved. The form tells when that fails. */
  onSave?: WhenSaved;
  /** Offers to log nothing, and runs when the client does so. */
  onSkip?: WhenSaved;
}

interface YourActivitiesParams {
  profileId: string;
  from?: string;
  to?: string;
  /** Which of an activity's times `from` and `to` are about. */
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
            /** Changes the client's current goal of this type. */
            editGoalType?: TrackingGoalType;
            /** Runs once the goal is saved, in place of closing the screen. */
            onComplete?: () => void;
          }
        | undefined;
      YourActivitiesScreen: YourActivitiesParams;
      AddActivityScreen:
        | {
            /** Goes to the log form as its `onSave`. */
            onComplete?: WhenSaved;
            /** Takes the choice in place of the log form. */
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

/** For a coach, who comes from a chat, only the list of what a client has done. */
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

/** Everything that a client can open here. */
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
