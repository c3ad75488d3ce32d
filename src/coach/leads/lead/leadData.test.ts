/*
 * Checks how getLeadDataRows orders, titles and formats the answers of a lead, from nested groups
 * down to a plain string or an empty object.
 */
import {getLeadDataRows} from './leadData';

/**
 * Joins each row into one string, such as "Age: 34". A row without text keeps the colon and the
 * space, as in "Allergies: ".
 */
const read = (data: unknown) =>
  getLeadDataRows(data, {yes: 'Yes', no: 'No'}).map(({title, text}) => `${title}: ${text}`);

it('lists known groups first and hides tracking parameters', () => {
  const data = {
    goal: 'Run',
    fbclid: 'x',
    general: {age: 34, utm_source: 'mail'},
    diet: {coffee: true, allergies: []},
    workout: {places: ['Gym', 'Park'], workoutsPerWeek: 2, 'Do you own a BMX?': null},
  };
  expect(read(data)).toEqual([
    'Places: Gym, Park',
    'Workouts per week: 2',
    'Do you own a BMX?: ',
    'Coffee: Yes',
    'Allergies: ',
    'Age: 34',
    'Goal: Run',
  ]);
});

it.each([
  [
    {workout: 'Twice a week', diet: null, general: ['A', 1, false]},
    ['Workout: Twice a week', 'Diet: ', 'General: A, 1, No'],
  ],
  [{other: {from: 'A friend', since: {year: 2026}}}, ['Other: from: A friend, since: year: 2026']],
  ['Call me', ['General: Call me']],
  [{}, []],
])('accepts lead data in any shape: %j', (data, rows) => expect(read(data)).toEqual(rows));
