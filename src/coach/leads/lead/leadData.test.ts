import {getLeadDataRows} from './leadData';

const read = (data: unknown) =>
  getLeadDataRows(data, {yes: 'Yes', no: 'No'}).map(({title, text}) => `${title}: ${text}`);

it('lists the groups before the rest, without what an advertisement adds', () => {
  const data = {
    goal: 'Run',
    fbclid: 'x',
    general: {age: 34, utm_source: 'mail'},
    diet: {coffee: true, allergies: []},
    workout: {places: ['Gym', 'Park'], experience: null},
  };
  expect(read(data)).toEqual([
    'places: Gym, Park',
    'experience: ',
    'coffee: Yes',
    'allergies: ',
    'age: 34',
    'goal: Run',
  ]);
});

it.each([
  [
    {workout: 'Twice a week', diet: null, general: ['A', 1, false]},
    ['workout: Twice a week', 'diet: ', 'general: A, 1, No'],
  ],
  [{other: {from: 'A friend', since: {year: 2026}}}, ['other: from: A friend, since: year: 2026']],
  ['Call me', ['general: Call me']],
  [{}, []],
])('reads whatever a form sends: %j', (data, rows) => expect(read(data)).toEqual(rows));
