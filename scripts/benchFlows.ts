/**
 * The flows that `npm run bench` measures: a tab, then the labels of the elements to tap. Keep the flows of a tab together, because
 * they share the screens that they have in common.
 */
export const CLIENT_FLOWS = [
  ['Today', 'Steps today', 'history'],
  ['Today', 'Recipes'],
  ['Today', 'Log weight'],
  ['Today', 'Current'],
  ['Today', 'Lower body'],
  ['Today', 'Write down three good things'],
  ['Chat', 'Elin Dahl'],
  ['Chat', 'Strong together', 'Create post'],
  ['Activities', 'Running'],
  ['Activities', 'Fitness workout', 'Upper body'],
  ['Activities', 'Strong in 12 weeks', 'Lower body'],
  ['Nutrition', 'Food diary'],
  ['Nutrition', 'Overnight oats with blueberries'],
  ['Nutrition', 'Sunday at Mum’s'],
  ['Nutrition', 'Shopping list'],
  ['Nutrition', 'Adjust daily calories'],
  ['Nutrition', 'Salads'],
  ['Nutrition', 'Protein pancakes'],
  ['You', 'Streaks'],
  ['You', 'Library', 'View all', 'Why protein keeps you full'],
  ['You', 'Benefits'],
  ['You', 'Settings', 'Getting started'],
  ['You', 'Settings', 'Membership'],
  ['You', 'Settings', 'Personal details'],
  ['You', 'Settings', 'Integrations'],
  ['You', 'Settings', 'Measurement system'],
  ['You', 'Settings', 'Email notifications'],
  ['You', 'Settings', 'Push notifications'],
  ['You', 'Settings', 'Send feedback'],
  ['You', 'Settings', 'Technical support'],
];

/** For a coach with 2000 clients. */
export const COACH_FLOWS = [
  ['Chat', 'Filters'],
  ['Chat', 'Ada Eriksen'],
  ['Chat', 'Ada Eriksen', 'Ada Eriksen'],
  ['Leads', 'Emma Lund'],
  ['Groups', 'Strong together'],
];
