import type {SupportedWidget} from './feature';
import type {Membership} from './people';
import type {
  CoachProductType,
  ProfileAppNavigationTab,
  ProfileAppWidget,
  ProfileAppWidgetName,
} from './resolverTypes.generated';

type Places = (ProfileAppWidgetName | {name: ProfileAppWidgetName; children: Places})[];

/** The app as a coach sets it up, in the order in which everything shows. An area says what of it the app can draw. */
const TODAY: Places = [
  'paymentError',
  'coachStories',
  'liveSession',
  'onboardingTasks',
  'checkInReminder',
  'feedbackBootcamp',
  'calendarStrip',
  'todo',
  'habits',
  'healthIntegrationBanner',
  'weight',
  'goals',
  'foodDiary',
  'steps',
  'newLessons',
  'upselling',
  'freeUpselling',
];
const ACTIVITIES: Places = [
  'training',
  'workoutPlan',
  'trainingSessions',
  'goals',
  'habits',
  'steps',
  'activityList',
  'physicalActivityLessons',
];
const NUTRITION: Places = [
  'foodDiary',
  'mealPlan',
  'mealFavorites',
  'recipeBook',
  'recipes',
  'clientRecipes',
  'shoppingList',
  'nutritionLessons',
];
const YOU: Places = [
  {name: 'progressTab', children: ['weightGoal', 'checkIn']},
  'streaksTab',
  'libraryTab',
  'benefitsTab',
];

/** Who is invited to more than they have */
const INVITED: Partial<Record<ProfileAppWidgetName, CoachProductType>> = {upselling: 'basic', freeUpselling: 'free'};

/** Each bears the name of another one on its tab: no coach sets up both. */
const TWINS: readonly ProfileAppWidgetName[] = ['trainingSessions', 'recipes'];

/** The tabs with what the app can draw of them. Today and You are always there, the others once they have something. */
export function createTabs(
  shown: ReadonlySet<SupportedWidget>,
  {product = 'personalCoaching', hasAllWidgets = false}: Pick<Membership, 'product' | 'hasAllWidgets'> = {},
): ProfileAppNavigationTab[] {
  const pick = (places: Places): ProfileAppWidget[] =>
    places
      .map(place => (typeof place === 'string' ? {name: place, children: []} : place))
      .filter(({name}) => shown.has(name) && (INVITED[name] ?? product) === product)
      .filter(({name}) => hasAllWidgets || !TWINS.includes(name))
      .map(({name, children}) => ({name, children: pick(children)}));
  const tabs: ProfileAppNavigationTab[] = [
    {name: 'today', children: pick(TODAY)},
    {name: 'communication', children: []},
    {name: 'activities', children: pick(ACTIVITIES)},
    {name: 'nutrition', children: pick(NUTRITION)},
    {name: 'you', children: pick(YOU)},
  ];
  return tabs.filter(({name, children}) =>
    name === 'communication' ? shown.has(name) : name === 'today' || name === 'you' || !!children?.length,
  );
}
