import type {QuestionOption} from '../model/form.types';

import {changePreferences, getDisabledAndActivatedOptions} from './dietaryPreferences';

const option = (id: string, metadata?: QuestionOption['metadata']): QuestionOption => ({id, label: id, metadata});
const options = [
  option('all', {isMainPreference: true}),
  option('vegan', {isMainPreference: true, disablePreferenceIds: ['no pork', ''], activatePreferenceIds: ['no milk']}),
  option('no pork'),
  option('no milk'),
  option('few carbs', {activatePreferenceIds: ['no milk']}),
];

test.each<[string, {answer: string[]; previous: string[]; next: string[]}, string[]]>([
  [
    'swaps what is disabled for what is activated',
    {answer: ['no pork'], previous: [], next: ['vegan']},
    ['vegan', 'no milk'],
  ],
  ['another main choice', {answer: ['vegan', 'no milk'], previous: ['vegan'], next: ['all']}, ['all']],
  ['no main choice', {answer: ['vegan', 'no milk'], previous: ['vegan'], next: []}, []],
  [
    'keeps what another choice activates too',
    {answer: ['few carbs', 'vegan', 'no milk'], previous: ['vegan'], next: ['all']},
    ['few carbs', 'all', 'no milk'],
  ],
  [
    'an activated option goes with its reason, even if it was chosen before',
    {answer: ['all', 'few carbs', 'no milk'], previous: ['few carbs', 'no milk'], next: ['no milk']},
    ['all'],
  ],
  ['drops what is no longer offered', {answer: ['gone', 'all'], previous: [], next: ['no pork']}, ['all', 'no pork']],
])('%s', (_, change, expected) => {
  expect(changePreferences({options, ...change})).toEqual(expected);
});

test('what is activated can’t be pressed either', () => {
  expect(getDisabledAndActivatedOptions(options, ['vegan', 'few carbs'])).toEqual({
    disabledOptions: ['no pork', 'no milk'],
    activatedOptions: ['no milk'],
  });
});
