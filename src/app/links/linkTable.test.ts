/*
 * Checks which action `findAction` picks for a payload: the screen and analytics feature for valid
 * ones, null for invalid ones, and a sign-in only for a login link. The payloads double as a
 * record of the fields each kind must have.
 */
import {findAction, type Source} from './linkTable';
import type {ScreenToOpen} from './openScreen';

/**
 * Has exactly 36 characters, the shortest length accepted. `slice(1)` below leaves 35, which is
 * refused.
 */
const token = '0d3c1b7e-5b1f-4c6e-9d1a-6a1f0c2b4e58';
const post = {clientGroupId: 'g', postId: 'p'};
const reported = {clientGroupId: 'g', flaggedClientGroupPostId: 'p'};
/**
 * Added to some payloads to prove that undeclared fields are dropped. If they leaked,
 * `isPostFlagged: 'yes'` would turn up in the parameters of a post.
 */
const unrelatedFields = {screen: 'SettingsScreen', notificationPressedAt: 'never', isPostFlagged: 'yes'};

/**
 * `params` is undefined for most tabs, which `toEqual` treats like a missing key.
 */
const tab = (name: string, params?: object): ScreenToOpen => ({name, params, tabs: 'ClientTabNavigator'});

// Several rows match more than one pattern. The second is typed as a group invite but also has a
// post id, so it must open the post.
it.each<[payload: object, screen: ScreenToOpen | undefined, feature: string | undefined]>([
  [
    {...post, ...unrelatedFields},
    {name: 'GroupPostScreen', params: {...post, notificationPressedAt: expect.any(Date)}},
    'Groups',
  ],
  [
    {...post, type: 'clientGroupInvite', commentId: 'c'},
    {name: 'GroupPostScreen', params: {...post, commentId: 'c', notificationPressedAt: expect.any(Date)}},
    'Groups',
  ],
  [
    {...reported, ...unrelatedFields},
    {name: 'GroupPostScreen', params: {clientGroupId: 'g', postId: 'p', isPostFlagged: true}},
    'Groups',
  ],
  [
    {...reported, flaggedClientGroupPostCommentId: 'c'},
    {name: 'GroupPostScreen', params: {clientGroupId: 'g', postId: 'p', flaggedCommentId: 'c', isPostFlagged: false}},
    'Groups',
  ],
  [
    {type: 'clientGroupInvite', clientGroupId: 'g', ...unrelatedFields},
    {name: 'ChatOverviewScreen', params: {clientGroupId: 'g'}},
    'Groups',
  ],
  [
    {type: 'clientPlannerTask', taskId: 't'},
    {name: 'PlannerTaskDetailScreen', params: {clientPlannerTaskId: 't'}},
    'Planner',
  ],
  [{type: 'newRichContentLesson', id: 'l'}, {name: 'RichContentLessonScreen', params: {lessonId: 'l'}}, 'Lessons'],
  [{type: 'newMessage'}, {name: 'ChatScreen', params: {tappedAt: expect.any(Number)}}, 'Chat'],
  [{type: 'measurementReminder'}, {name: 'CheckInScreen'}, 'MeasurementTracking'],
  [{type: 'weeklyMeasurementReminder'}, {name: 'CheckInScreen'}, 'MeasurementTracking'],
  [
    {type: 'newClientMessage', clientProfileId: 'm'},
    {name: 'ChatConversationScreen', params: {profileId: 'm', tappedAt: expect.any(Number)}},
    undefined,
  ],
  [{type: 'newLead', leadId: 'l'}, {name: 'LeadScreen', params: {leadId: 'l'}}, 'Leads'],
  [{type: 'updatedWorkoutPlans'}, tab('ActivitiesScreen'), 'WorkoutPlan'],
  [
    {type: 'updatedWorkoutPlan', planId: 'w'},
    {name: 'WorkoutSessionListScreen', params: {workoutPlanId: 'w'}},
    'WorkoutPlan',
  ],
  [{type: 'updatedMealPlan', planId: 'm'}, {name: 'MealsScreen', params: {mealPlanId: 'm'}}, 'MealPlan'],
  [{type: 'updatedMealPlans'}, tab('NutritionScreen'), 'MealPlan'],
  [{type: 'liveSessionScheduled'}, tab('TodayScreen'), undefined],
  [{type: 'liveSessionToday'}, tab('TodayScreen'), undefined],
  [{type: 'liveSessionStarting', id: 's'}, {name: 'LiveSessionScreen', params: {liveSessionId: 's'}}, 'LiveSession'],
  [{type: 'newContentInRecipeBook'}, {name: 'RecipeBookScreen'}, 'RecipeBook'],
  [{type: 'scheduledLiveSessionToday', id: 's'}, {name: 'LiveSessionListScreen', tabs: 'CoachTabNavigator'}, undefined],
  [{type: 'benefits', ...unrelatedFields}, tab('YouScreen', {initialTabKey: 'benefitsTab'}), undefined],
  // Ignored unless a social sign-in is waiting for them.
  [{type: 'socialLogin', jwtToken: 'j', region: 'EU'}, undefined, undefined],
  [{type: 'socialLoginError'}, undefined, undefined],
])('%j opens the right screen', (payload, screen, feature) => {
  // All rows run as notifications, the source that may also mark messages as read.
  const action = findAction(payload, 'notification');
  expect(action?.screen).toEqual(screen);
  expect(action?.event?.feature).toBe(feature);
  // None of these payloads may sign the user in.
  expect(action?.magicLinkQuery).toBeUndefined();
});

// Required ids are missing or null here. A null `commentId` fails too, since an optional field may
// be absent but not null. A null payload must give null rather than throw.
it.each([
  [{}],
  [{type: 'newLead'}],
  [{type: 'newLead', leadId: null}],
  [{type: 'scheduledLiveSessionToday'}],
  [{clientGroupId: 'g', postId: 'p', commentId: null}],
  [null],
])('ignores the payload %j', payload => {
  expect(findAction(payload, 'notification')).toBeNull();
});

it.each<[Source, object, boolean]>([
  ['loginLink', {access_token: token, region: 'US'}, true],
  ['link', {access_token: token, region: 'US'}, false],
  ['notification', {access_token: token, region: 'US'}, false],
  ['loginLink', {access_token: token, region: 'moon'}, false],
  ['loginLink', {access_token: token.slice(1), region: 'EU'}, false],
])('whether a %s with %j signs the user in: %s', (source, payload, expected) => {
  // The query lists the fields in the order of the pattern, token first. The token holds only hex
  // digits and hyphens, so URL encoding leaves it as it is.
  expect(findAction(payload, source)?.magicLinkQuery).toBe(expected ? `?access_token=${token}&region=US` : undefined);
});
