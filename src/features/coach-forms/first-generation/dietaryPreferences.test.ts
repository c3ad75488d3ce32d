/*
 * Checks how a change in one dietary select affects the whole answer, and which options become
 * disabled or activated. A small set of options covers main preferences, exclusions and an option
 * implied by two others.
 */
import type {QuestionOption} from '../model/form.types';

import {changePreferences, getDisabledAndActivatedOptions} from './dietaryPreferences';

const option = (id: string, metadata?: QuestionOption['metadata']): QuestionOption => ({id, label: id, metadata});
/**
 * Both "vegan" and "few carbs" activate "no milk", so the cases can remove one cause while the
 * other remains.
 */
const options = [
  option('all', {isMainPreference: true}),
  option('vegan', {isMainPreference: true, disablePreferenceIds: ['no pork', ''], activatePreferenceIds: ['no milk']}),
  option('no pork'),
  option('no milk'),
  option('few carbs', {activatePreferenceIds: ['no milk']}),
];

// `answer` is the whole answer, while `previous` and `next` are the values of the select that
// changes. In the fourth case, "vegan" gives way to "all", but "few carbs" still implies "no
// milk", which therefore stays.
test.each<[string, {answer: string[]; previous: string[]; next: string[]}, string[]]>([
  [
    'replaces disabled options with activated ones',
    {answer: ['no pork'], previous: [], next: ['vegan']},
    ['vegan', 'no milk'],
  ],
  [
    'removes activated options when another main preference is selected',
    {answer: ['vegan', 'no milk'], previous: ['vegan'], next: ['all']},
    ['all'],
  ],
  [
    'removes activated options when the main preference is deselected',
    {answer: ['vegan', 'no milk'], previous: ['vegan'], next: []},
    [],
  ],
  [
    'keeps options that another selection activates too',
    {answer: ['few carbs', 'vegan', 'no milk'], previous: ['vegan'], next: ['all']},
    ['few carbs', 'all', 'no milk'],
  ],
  [
    'removes an activated option along with its cause, even if it was selected before',
    {answer: ['all', 'few carbs', 'no milk'], previous: ['few carbs', 'no milk'], next: ['no milk']},
    ['all'],
  ],
  [
    'removes options that no longer exist',
    {answer: ['gone', 'all'], previous: [], next: ['no pork']},
    ['all', 'no pork'],
  ],
])('%s', (_, change, expected) => {
  // The order counts too: remaining options, then newly selected ones, then activated ones.
  expect(changePreferences({options, ...change})).toEqual(expected);
});

// "no milk" is in both lists, and only once in each although two selections activate it.
test('disables activated options', () => {
  expect(getDisabledAndActivatedOptions(options, ['vegan', 'few carbs'])).toEqual({
    disabledOptions: ['no pork', 'no milk'],
    activatedOptions: ['no milk'],
  });
});
