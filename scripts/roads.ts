/**
 * The roads that `npm run bench` walks as a client: from one of the tabs, each next thing to press by the words on it. The tabs
 * themselves it finds alone. Give every screen a line, with the lines of one tab together: it goes back no further than it must.
 */
export const ROADS = [
  ['Today', 'Steps today', 'history'],
  ['Today', 'Log weight'],
  ['Today', 'Phone away', 'more menu', 'Edit this and all future tasks'],
  ['Today', 'Add task', 'Sleep'],
  ['Today', 'Add', 'Log other activity'],
  ['Today', 'Current', 'From check-in'],
  ['Today', 'Do ten squats', 'more menu', 'Edit'],
  ['Activities', 'Add new'],
  ['Activities', 'Running', 'Month'],
  ['Activities', 'Active time', 'Log past activity', 'Cycling'],
  ['Activities', 'Running', 'New route along the lake', 'more menu', 'Edit'],
  ['Activities', 'Strong in 12 weeks', 'Lower body'],
  ['Nutrition', 'Lean and strong', 'Eggs on toast'],
  ['Nutrition', 'Shopping list'],
  ['Nutrition', 'Adjust daily calories'],
  ['Nutrition', 'Salads'],
  ['Nutrition', 'Protein pancakes', 'more menu', 'Edit'],
  ['You', 'Settings', 'Getting started', 'Weight goal'],
  ['You', 'Settings', 'Membership'],
  ['You', 'Settings', 'Personal details'],
  ['You', 'Settings', 'Integrations'],
  ['You', 'Settings', 'Measurement system'],
  ['You', 'Settings', 'Email notifications'],
  ['You', 'Settings', 'Push notifications'],
  ['You', 'Settings', 'Send feedback'],
  ['You', 'Settings', 'Technical support'],
];
