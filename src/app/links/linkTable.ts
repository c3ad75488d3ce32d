/*
 * Turns the untrusted payload of a notification or link into a `LinkAction`, a plain description
 * of what to open, fetch, refetch or report. Each table entry pairs a zod pattern with a function
 * that builds the action from the validated fields. `findAction` tries the entries in order and
 * returns the first action. Nothing is carried out here; that is left to the caller.
 */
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

/** A `loginLink` has the host "auth". Only these links can sign the user in. */
export type Source = 'notification' | 'link' | 'loginLink';

/**
 * Each field is optional. An empty action still counts as a match and means there is nothing to
 * do, whereas null means the payload wasn't accepted.
 */
export interface LinkAction {
  /**
   * Missing for a sign-in by access token and for the social login payloads.
   */
  screen?: ScreenToOpen;
  /** Updates the cache for the screen's widgets. */
  fetch?: ApolloClient.QueryOptions;
  /** Refetched if an open screen uses it. */
  refetch?: DocumentNode;
  /** The profile id of a client whose messages the coach has seen. */
  markMessagesReadOf?: string;
  /**
   * Starts with "?" and is URL-encoded. It is set only for a `loginLink` whose token and region
   * are valid.
   */
  magicLinkQuery?: string;
  event?: AnalyticsEvent;
}

const text = z.string();
/**
 * Inclusive: 36 characters pass and 35 don't.
 */
const MIN_ACCESS_TOKEN_LENGTH = 36;

/** Links can contain anything. Only these fields are passed on, after validation. */
function match<Fields extends z.ZodRawShape>(
  fields: Fields,
  getAction: (payload: z.output<z.ZodObject<Fields>>, source: Source) => LinkAction | null,
) {
  // A zod object drops keys it doesn't list, so `getAction` can spread its payload without passing
  // on foreign fields. The pattern is built once per entry.
  const pattern = z.object(fields);
  return (payload: unknown, source: Source) => {
    // `safeParse` reports a mismatch instead of throwing, so even null or a string as payload just
    // leaves `data` undefined.
    const {data} = pattern.safeParse(payload);
    // Null has two causes, a mismatch or a refusal by `getAction`. The search goes on after both.
    return data ? getAction(data, source) : null;
  };
}

/**
 * Without a `type` the key is left out entirely rather than set to undefined.
 */
const createOpenedEvent = (feature: string, type?: string): AnalyticsEvent => ({
  feature,
  action: 'NotificationOpened',
  pageOrScreen: 'Root',
  ...(type && {type}),
});

/** Type-checks the parameters against the route. */
const route = <Name extends keyof AppRoutes>(
  name: Name,
  ...[params]: undefined extends AppRoutes[Name] ? [AppRoutes[Name]?] : [AppRoutes[Name]]
): ScreenToOpen => ({name, params});

/**
 * A tab is addressed by its name within the client's tab navigator. Unlike in `route`, the name
 * and parameters aren't checked against `AppRoutes`.
 */
const clientTab = (name: string, params?: object): ScreenToOpen => ({name, params, tabs: 'ClientTabNavigator'});

/**
 * The fields as the payload names them; the screen expects other names.
 */
interface ReportedPost {
  clientGroupId: string;
  flaggedClientGroupPostId: string;
  flaggedClientGroupPostCommentId?: string;
}

/**
 * The report is about either the post or one of its comments. With post "p" alone, `isPostFlagged`
 * is true; with comment "c" as well, it is false and `flaggedCommentId` is "c".
 */
const mapToGroupPostScreenParams = (reported: ReportedPost) => ({
  postId: reported.flaggedClientGroupPostId,
  clientGroupId: reported.clientGroupId,
  flaggedCommentId: reported.flaggedClientGroupPostCommentId,
  isPostFlagged: !reported.flaggedClientGroupPostCommentId,
});

/**
 * Shared by two payload types. It opens the tab rather than a session, so it needs no id from the
 * payload.
 */
const showLiveSession = (): LinkAction => ({screen: clientTab('TodayScreen'), fetch: {query: LiveSessionDocument}});

/**
 * Shared by both meal plan entries, so that a single plan and the list fetch with the same
 * variables.
 */
const mealPlans = {query: MealPlanWidget_MealPlansDocument, variables: mealPlansVariables};

/** The first match wins. The order matters, because some payloads match several patterns. */
const linkTable = {
  post: match({clientGroupId: text, postId: text, commentId: text.optional()}, post => ({
    // The time makes a post that is already open reload.
    screen: route('GroupPostScreen', {...post, notificationPressedAt: new Date()}),
    event: createOpenedEvent('Groups', 'post'),
  })),
  reportedPost: match(
    {clientGroupId: text, flaggedClientGroupPostId: text, flaggedClientGroupPostCommentId: text.optional()},
    reported => ({
      screen: route('GroupPostScreen', mapToGroupPostScreenParams(reported)),
      event: createOpenedEvent('Groups', 'reportedPost'),
    }),
  ),
  groupInvite: match({type: z.literal('clientGroupInvite'), clientGroupId: text}, ({clientGroupId}) => ({
    screen: route('ChatOverviewScreen', {clientGroupId}),
    event: createOpenedEvent('Groups', 'invite'),
  })),
  clientPlannerTask: match({type: z.literal('clientPlannerTask'), taskId: text}, ({taskId}) => ({
    screen: route('PlannerTaskDetailScreen', {clientPlannerTaskId: taskId}),
    event: createOpenedEvent('Planner'),
  })),
  lesson: match({type: z.literal('newRichContentLesson'), id: text}, ({id}) => ({
    screen: route('RichContentLessonScreen', {lessonId: id}),
    refetch: UseLessons_LessonsQueryDocument,
    event: createOpenedEvent('Lessons'),
  })),
  message: match({type: z.literal('newMessage')}, () => ({
    // The time makes a chat that is already open scroll to the newest message.
    screen: route('ChatScreen', {tappedAt: Date.now()}),
    refetch: ChatList_EventsDocument,
    event: createOpenedEvent('Chat'),
  })),
  measurementReminder: match({type: z.enum(['measurementReminder', 'weeklyMeasurementReminder'])}, () => ({
    screen: route('CheckInScreen'),
    event: createOpenedEvent('MeasurementTracking'),
  })),
  coachMessage: match({type: z.literal('newClientMessage'), clientProfileId: text}, ({clientProfileId}, source) => ({
    screen: route('ChatConversationScreen', {profileId: clientProfileId, tappedAt: Date.now()}),
    refetch: ChatList_EventsDocument,
    // Links are untrusted; only a notification marks messages as read.
    markMessagesReadOf: source === 'notification' ? clientProfileId : undefined,
  })),
  coachLead: match({type: z.literal('newLead'), leadId: text}, ({leadId}) => ({
    screen: route('LeadScreen', {leadId}),
    event: createOpenedEvent('Leads'),
  })),
  updatedWorkoutPlans: match({type: z.literal('updatedWorkoutPlans')}, () => ({
    screen: clientTab('ActivitiesScreen'),
    fetch: {query: WorkoutPlanWidget_WorkoutPlansDocument},
    event: createOpenedEvent('WorkoutPlan'),
  })),
  updatedWorkoutPlan: match({type: z.literal('updatedWorkoutPlan'), planId: text}, ({planId}) => ({
    screen: route('WorkoutSessionListScreen', {workoutPlanId: planId}),
    event: createOpenedEvent('WorkoutPlan'),
  })),
  updatedMealPlan: match({type: z.literal('updatedMealPlan'), planId: text}, ({planId}) => ({
    screen: route('MealsScreen', {mealPlanId: planId}),
    fetch: mealPlans,
    event: createOpenedEvent('MealPlan'),
  })),
  updatedMealPlans: match({type: z.literal('updatedMealPlans')}, () => ({
    screen: clientTab('NutritionScreen'),
    fetch: mealPlans,
    event: createOpenedEvent('MealPlan'),
  })),
  liveSessionScheduled: match({type: z.literal('liveSessionScheduled')}, showLiveSession),
  liveSessionToday: match({type: z.literal('liveSessionToday')}, showLiveSession),
  liveSessionStarting: match({type: z.literal('liveSessionStarting'), id: text}, ({id}) => ({
    screen: route('LiveSessionScreen', {liveSessionId: id}),
    event: {feature: 'LiveSession', action: 'Joined', pageOrScreen: 'Root'},
  })),
  updatedRecipeBook: match({type: z.literal('newContentInRecipeBook')}, () => ({
    screen: route('RecipeBookScreen'),
    event: createOpenedEvent('RecipeBook'),
  })),
  coachLiveSessionToday: match({type: z.literal('scheduledLiveSessionToday'), id: text}, () => ({
    screen: {name: 'LiveSessionListScreen', tabs: 'CoachTabNavigator'},
  })),
  accessToken: match(
    {access_token: text.min(MIN_ACCESS_TOKEN_LENGTH), region: z.enum(VEXIA_REGIONS)},
    (login, source) => (source === 'loginLink' ? {magicLinkQuery: `?${new URLSearchParams(login).toString()}`} : null),
  ),
  benefits: match({type: z.literal('benefits')}, () => ({
    screen: clientTab('YouScreen', {initialTabKey: 'benefitsTab'}),
    refetch: ActiveCoachBenefitsDocument,
  })),
  // Handled by the social sign-in that is waiting for them. Ignore them here.
  socialLogin: match({type: z.literal('socialLogin'), jwtToken: text, region: text}, () => ({})),
  socialLoginError: match({type: z.literal('socialLoginError')}, () => ({})),
};

/**
 * `Object.values` keeps the order in which the entries are written, and that order is the
 * priority. A payload with `clientGroupId`, `postId` and the type `clientGroupInvite` fits both
 * `post` and `groupInvite`, and opens the post because `post` comes first. Moving an entry can
 * therefore change which screen opens.
 */
const matchers = Object.values(linkTable);

/**
 * For example, type `updatedMealPlan` with `planId` "m" skips the entries before it, then gives
 * `MealsScreen` with `mealPlanId` "m" and a fetch of the meal plans. The source matters to two
 * entries: `coachMessage` marks messages as read only for a notification, and `accessToken`
 * refuses all but a `loginLink`.
 */
export function findAction(payload: unknown, source: Source): LinkAction | null {
  for (const getAction of matchers) {
    const action = getAction(payload, source);
    // An empty object is truthy, so the social login entries end the search here with an action
    // that does nothing.
    if (action) return action;
  }
  // Reached for unknown types, for known types with missing or invalid fields, and for an access
  // token from a source that may not sign in.
  return null;
}
