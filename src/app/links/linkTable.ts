import type {ApolloClient, DocumentNode} from '@apollo/client';
import {z} from 'zod';

import {ActiveCoachBenefitsDocument} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {UseLessons_LessonsQueryDocument} from '@/api/operations/lessons/Lessons.generated';
import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {ChatList_EventsDocument} from '@/api/operations/messenger/ChatList.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {WorkoutPlanWidget_WorkoutPlansDocument} from '@/api/operations/training/WorkoutPlans.generated';
import type {AnalyticsEvent} from '@/core/analytics/useAnalyticsTracker';
import {VEXIA_REGIONS} from '@/core/region';
import type {AppRoutes} from '@/shared/navigation';
import {mealPlansVariables} from '@/shared/nutrition/mealPlansVariables';

import type {ScreenToOpen} from './openScreen';

/** A login link is a link of the host "auth": the only one that may sign somebody in. */
export type Source = 'notification' | 'link' | 'loginLink';

/** What a link or a tapped notification makes the app do. */
export interface LinkAction {
  screen?: ScreenToOpen;
  /** What a widget shows, asked for anew: the answer lands in the cache. */
  fetch?: ApolloClient.QueryOptions;
  /** Asked again by the open screens that show it. */
  refetch?: DocumentNode;
  /** The client whose messages the coach has now seen. */
  markMessagesReadOf?: string;
  /** The query of a magic link. */
  logInWith?: string;
  event?: AnalyticsEvent;
}

const text = z.string();
const MIN_ACCESS_TOKEN_LENGTH = 36;

/** A screen gets the fields that the pattern names, and nothing else that a link may carry. */
function on<Fields extends z.ZodRawShape>(
  fields: Fields,
  getAction: (payload: z.output<z.ZodObject<Fields>>, source: Source) => LinkAction | null,
) {
  const pattern = z.object(fields);
  return (payload: unknown, source: Source) => {
    const {data} = pattern.safeParse(payload);
    return data ? getAction(data, source) : null;
  };
}

const opened = (feature: string, type?: string): AnalyticsEvent => ({
  feature,
  action: 'NotificationOpened',
  pageOrScreen: 'Root',
  ...(type && {type}),
});

/** The type check compares what the link gives with what the screen takes. */
const route = <Name extends keyof AppRoutes>(
  name: Name,
  ...[params]: undefined extends AppRoutes[Name] ? [AppRoutes[Name]?] : [AppRoutes[Name]]
): ScreenToOpen => ({name, params});

const clientTab = (name: string, params?: object): ScreenToOpen => ({name, params, tabs: 'ClientTabNavigator'});

interface ReportedPost {
  clientGroupId: string;
  flaggedClientGroupPostId: string;
  flaggedClientGroupPostCommentId?: string;
}

/** Marks the reported comment, or the post itself when no comment was reported. */
const mapToGroupPostScreenParams = (reported: ReportedPost) => ({
  postId: reported.flaggedClientGroupPostId,
  clientGroupId: reported.clientGroupId,
  flaggedCommentId: reported.flaggedClientGroupPostCommentId,
  isPostFlagged: !reported.flaggedClientGroupPostCommentId,
});

const showLiveSession = (): LinkAction => ({screen: clientTab('TodayScreen'), fetch: {query: LiveSessionDocument}});

const mealPlans = {query: MealPlanWidget_MealPlansDocument, variables: mealPlansVariables};

/** Tried from the first to the last: some patterns fit payloads that are meant for a later one. */
const linkTable = {
  post: on({clientGroupId: text, postId: text, commentId: text.optional()}, post => ({
    // The time makes a post that is already open load anew.
    screen: route('GroupPostScreen', {...post, notificationPressedAt: new Date()}),
    event: opened('Groups', 'post'),
  })),
  reportedPost: on(
    {clientGroupId: text, flaggedClientGroupPostId: text, flaggedClientGroupPostCommentId: text.optional()},
    reported => ({
      screen: route('GroupPostScreen', mapToGroupPostScreenParams(reported)),
      event: opened('Groups', 'reportedPost'),
    }),
  ),
  groupInvite: on({type: z.literal('clientGroupInvite'), clientGroupId: text}, ({clientGroupId}) => ({
    screen: route('ChatOverviewScreen', {clientGroupId}),
    event: opened('Groups', 'invite'),
  })),
  clientPlannerTask: on({type: z.literal('clientPlannerTask'), taskId: text}, ({taskId}) => ({
    screen: route('PlannerTaskDetailScreen', {clientPlannerTaskId: taskId}),
    event: opened('Planner'),
  })),
  lesson: on({type: z.literal('newRichContentLesson'), id: text}, ({id}) => ({
    screen: route('RichContentLessonScreen', {lessonId: id}),
    refetch: UseLessons_LessonsQueryDocument,
    event: opened('Lessons'),
  })),
  message: on({type: z.literal('newMessage')}, () => ({
    // The time shows the newest message in a chat that is already open.
    screen: route('ChatScreen', {tappedAt: Date.now()}),
    refetch: ChatList_EventsDocument,
    event: opened('Chat'),
  })),
  measurementReminder: on({type: z.enum(['measurementReminder', 'weeklyMeasurementReminder'])}, () => ({
    screen: route('CheckInScreen'),
    event: opened('MeasurementTracking'),
  })),
  coachMessage: on({type: z.literal('newClientMessage'), clientProfileId: text}, ({clientProfileId}, source) => ({
    screen: route('ChatConversationScreen', {profileId: clientProfileId, tappedAt: Date.now()}),
    refetch: ChatList_EventsDocument,
    // Anybody can write a link.
    markMessagesReadOf: source === 'notification' ? clientProfileId : undefined,
  })),
  coachLead: on({type: z.literal('newLead'), leadId: text}, ({leadId}) => ({
    screen: route('LeadScreen', {leadId}),
    event: opened('Leads'),
  })),
  updatedWorkoutPlans: on({type: z.literal('updatedWorkoutPlans')}, () => ({
    screen: clientTab('ActivitiesScreen'),
    fetch: {query: WorkoutPlanWidget_WorkoutPlansDocument},
    event: opened('WorkoutPlan'),
  })),
  updatedWorkoutPlan: on({type: z.literal('updatedWorkoutPlan'), planId: text}, ({planId}) => ({
    screen: route('WorkoutSessionListScreen', {workoutPlanId: planId}),
    event: opened('WorkoutPlan'),
  })),
  updatedMealPlan: on({type: z.literal('updatedMealPlan'), planId: text}, ({planId}) => ({
    screen: route('MealsScreen', {mealPlanId: planId}),
    fetch: mealPlans,
    event: opened('MealPlan'),
  })),
  updatedMealPlans: on({type: z.literal('updatedMealPlans')}, () => ({
    screen: clientTab('NutritionScreen'),
    fetch: mealPlans,
    event: opened('MealPlan'),
  })),
  liveSessionScheduled: on({type: z.literal('liveSessionScheduled')}, showLiveSession),
  liveSessionToday: on({type: z.literal('liveSessionToday')}, showLiveSession),
  liveSessionStarting: on({type: z.literal('liveSessionStarting'), id: text}, ({id}) => ({
    screen: route('LiveSessionScreen', {liveSessionId: id}),
    event: {feature: 'LiveSession', action: 'Joined', pageOrScreen: 'Root'},
  })),
  updatedRecipeBook: on({type: z.literal('newContentInRecipeBook')}, () => ({
    screen: route('RecipeBookScreen'),
    event: opened('RecipeBook'),
  })),
  coachLiveSessionToday: on({type: z.literal('scheduledLiveSessionToday'), id: text}, () => ({
    screen: {name: 'LiveSessionListScreen', tabs: 'CoachTabNavigator'},
  })),
  accessToken: on({access_token: text.min(MIN_ACCESS_TOKEN_LENGTH), region: z.enum(VEXIA_REGIONS)}, (login, source) =>
    source === 'loginLink' ? {logInWith: `?${new URLSearchParams(login).toString()}`} : null,
  ),
  benefits: on({type: z.literal('benefits')}, () => ({
    screen: clientTab('YouScreen', {initialTabKey: 'benefitsTab'}),
    refetch: ActiveCoachBenefitsDocument,
  })),
  // The sign-in that has opened a provider's page waits for these two itself. At any other time nobody has asked for them.
  socialLogin: on({type: z.literal('socialLogin'), jwtToken: text, region: text}, () => ({})),
  socialLoginError: on({type: z.literal('socialLoginError')}, () => ({})),
};

const rows = Object.values(linkTable);

/** The action of the first pattern that a payload fits. */
export function findAction(payload: unknown, source: Source): LinkAction | null {
  for (const getAction of rows) {
    const action = getAction(payload, source);
    if (action) return action;
  }
  return null;
}
