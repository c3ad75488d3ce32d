/*
 * Turns fixed, ordered lists of widget names into the navigation tabs for one membership. Each
 * list goes through the same recursive filter, and tabs that end up empty are then dropped unless
 * they are exempt. Nothing is kept between calls, so the result follows from the arguments and the
 * lists alone.
 */
import type {SupportedWidget} from './feature';
import type {Membership} from './people';
import type {
  CoachProductType,
  ProfileAppNavigationTab,
  ProfileAppWidget,
  ProfileAppWidgetName,
} from './resolverTypes.generated';

type TabItems = (ProfileAppWidgetName | {name: ProfileAppWidgetName; children: TabItems})[];

/** The widgets of each tab, in order. */
const TODAY: TabItems = [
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
const ACTIVITIES: TabItems = [
  'training',
  'workoutPlan',
  'trainingSessions',
  'goals',
  'habits',
  'steps',
  'activityList',
  'physicalActivityLessons',
];
const NUTRITION: TabItems = [
  'foodDiary',
  'mealPlan',
  'mealFavorites',
  'recipeBook',
  'recipes',
  'clientRecipes',
  'shoppingList',
  'nutritionLessons',
];
const YOU: TabItems = [
  {name: 'progressTab', children: ['weightGoal', 'checkIn']},
  'streaksTab',
  'libraryTab',
  'benefitsTab',
];

/** Only displayed to clients with this product. */
const UPSELLING_WIDGETS: Partial<Record<ProfileAppWidgetName, CoachProductType>> = {
  upselling: 'basic',
  freeUpselling: 'free',
};

/** These have the same title as another widget on their tab, so coaches don't use both. */
const DUPLICATE_TITLES: readonly ProfileAppWidgetName[] = ['trainingSessions', 'recipes'];

/** Today and You are always included, the other tabs only if they have widgets. */
export function createTabs(
  supportedWidgets: ReadonlySet<SupportedWidget>,
  {product = 'personalCoaching', hasAllWidgets = false}: Pick<Membership, 'product' | 'hasAllWidgets'> = {},
): ProfileAppNavigationTab[] {
  // A parent that fails the filter takes its children with it: without progressTab in the set,
  // weightGoal and checkIn vanish too. A parent that passes stays even if no child does. Widgets
  // without an entry in UPSELLING_WIDGETS fall back to the client's own product and so match it.
  // For 'basic', upselling passes and freeUpselling fails; for the default product both fail.
  const pick = (items: TabItems): ProfileAppWidget[] =>
    items
      .map(item => (typeof item === 'string' ? {name: item, children: []} : item))
      .filter(({name}) => supportedWidgets.has(name) && (UPSELLING_WIDGETS[name] ?? product) === product)
      .filter(({name}) => hasAllWidgets || !DUPLICATE_TITLES.includes(name))
      .map(({name, children}) => ({name, children: pick(children)}));
  const tabs: ProfileAppNavigationTab[] = [
    {name: 'today', children: pick(TODAY)},
    {name: 'communication', children: []},
    {name: 'activities', children: pick(ACTIVITIES)},
    {name: 'nutrition', children: pick(NUTRITION)},
    {name: 'you', children: pick(YOU)},
  ];
  // The children of communication are always empty, so the length check would drop it. It depends
  // on supportedWidgets instead.
  return tabs.filter(({name, children}) =>
    name === 'communication' ? supportedWidgets.has(name) : name === 'today' || name === 'you' || !!children?.length,
  );
}
