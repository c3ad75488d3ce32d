import {z} from 'zod';

import {numberField, optionalTypedNumber} from './numberField';
import {acceptNumberText} from './numberText';
import {isRequiredField} from './schema';

describe('acceptNumberText', () => {
  it.each([
    ['12,5', '12'],
    ['12.9', '12'],
    ['0012', '12'],
    ['10,000', '10000'],
    ['1 000 000', '1000000'],
    ['-4', '-4'],
    ['-', ''],
    ['abc', ''],
    ['', ''],
  ])('whole numbers: %j is held as %j', (typed, held) => {
    expect(acceptNumberText(typed, {})).toBe(held);
  });

  it.each([
    ['3,75', '3.75'],
    ['007', '007'],
    ['1.2.3', '1.2.3'],
    ['12.', '12.'],
  ])('decimals: %j is held as %j', (typed, held) => {
    expect(acceptNumberText(typed, {allowDecimal: true})).toBe(held);
  });

  it('takes the greatest value and refuses what is beyond', () => {
    expect(acceptNumberText('100', {maxValue: 100})).toBe('100');
    expect(acceptNumberText('101', {maxValue: 100})).toBeNull();
    expect(acceptNumberText('100,1', {maxValue: 100, allowDecimal: true})).toBeNull();
    expect(acceptNumberText('', {maxValue: 100})).toBe('');
  });
});

const schema = z.object({
  steps: numberField({required: 'How many?', notANumber: 'A number'}).pipe(z.number().gt(0)),
  weight: optionalTypedNumber('A number'),
  date: z.date(),
  note: z.string(),
  name: z.string().min(1),
  nickname: z.string().optional(),
  sets: z.array(z.object({reps: z.number(), comment: z.string().optional()})),
});

it.each([
  ['steps', true],
  ['weight', false],
  ['date', true],
  ['note', false],
  ['name', true],
  ['nickname', false],
  ['sets[0].reps', true],
  ['sets.0.comment', false],
  ['note.more', false],
  ['unknown', false],
])('isRequiredField: %s is %s', (path, isRequired) => {
  expect(isRequiredField(schema, path)).toBe(isRequired);
});
