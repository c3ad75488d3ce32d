/*
 * Checks how getCheckInAnswers formats each kind of form block and in which order it returns them.
 * The helpers build minimal blocks and reduce the results to pairs of title and content.
 */
import {SLEEP_QUALITY_OPTION_IDS} from '@/shared/measurement/sleepQuality';

import {getCheckInAnswers} from './checkInAnswers';

type Response = Parameters<typeof getCheckInAnswers>[0];

/**
 * One numeric and one text id, because answers hold the selected id as text in either case.
 */
const OPTIONS = [
  {id: 7, label: 'Daily'},
  {id: 'b', label: 'Never'},
];

/**
 * The type doubles as id and title, so results can be traced to their block. Passing null for the
 * options leaves the question without option data.
 */
const block = (type: string, values: (string | null)[], options: unknown = OPTIONS) => ({
  formBlock: {id: type, type, title: type},
  answers: values.map(value => ({
    latestAnswer: {id: '', value, question: {data: options ? [{type: 'options', value: options}] : []}},
  })),
});
/**
 * The cast is needed because the blocks hold only the fields that the formatter reads.
 */
const write = (...blocks: object[]) =>
  getCheckInAnswers({blocks} as unknown as Response).map(({title, lines, minutes}) => [title, minutes ?? lines]);

it.each([
  ['a text', block('multiLineText', ['Fine']), ['Fine']],
  ['selected options with numeric or text IDs', block('select', ['7', 'b', 'gone']), ['Daily', 'Never', '']],
  ['the text for "Something else"', block('select', ['Too tired'], null), ['Too tired']],
  ['the worst sleep quality', block('sleepQuality', [SLEEP_QUALITY_OPTION_IDS[0]]), ['0/10']],
  ['the best sleep quality', block('sleepQuality', [SLEEP_QUALITY_OPTION_IDS[10]]), ['10/10']],
  ['sleep quality with custom options', block('sleepQuality', ['b']), ['Never']],
  ['a missing answer about sleep', block('sleepQuality', []), ['']],
  ['minutes', block('sleepDuration', ['450']), 450],
  ['stars', block('rating', ['4']), ['4/5']],
])('formats %s', (_, given, expected) => {
  expect(write(given)).toEqual([[given.formBlock.type, expected]]);
});

// Neither "text" nor "circumference" is among the types that are read, so three of the five blocks
// remain.
it('lists text answers first and omits measurements', () => {
  const blocks = ['rating', 'text', 'sleepDuration', 'circumference', 'multiLineText'].map(type => block(type, ['1']));
  expect(write(...blocks).map(([title]) => title)).toEqual(['multiLineText', 'sleepDuration', 'rating']);
});
