/*
 * Checks what text a number field accepts and which fields of a form count as required. The first
 * part passes typed text straight to `sanitizeNumberInput`; the second asks `isRequiredField`
 * about paths into one shared schema. No form is rendered.
 */
import {z} from 'zod';

import {isRequiredField} from './FormProviderWithSchema';
import {numberField, optionalNumberField} from './numberField';
import {sanitizeNumberInput} from './sanitizeNumberInput';

describe('acceptNumberText', () => {
  // A comma before a single digit starts a fraction, which is cut off, but in '10,000' it groups
  // thousands.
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
  ])('changes %j to %j in a field for whole numbers', (typed, value) => {
    expect(sanitizeNumberInput(typed, {})).toBe(value);
  });

  it.each([
    ['3,75', '3.75'],
    ['007', '007'],
    ['1.2.3', '1.2.3'],
    ['12.', '12.'],
  ])('changes %j to %j in a field for decimals', (typed, value) => {
    expect(sanitizeNumberInput(typed, {allowDecimal: true})).toBe(value);
  });

  // With decimals allowed, '100,1' is read as 100.1 and so exceeds 100.
  it('accepts the maximum value and rejects greater ones', () => {
    expect(sanitizeNumberInput('100', {maxValue: 100})).toBe('100');
    expect(sanitizeNumberInput('101', {maxValue: 100})).toBeNull();
    expect(sanitizeNumberInput('100,1', {maxValue: 100, allowDecimal: true})).toBeNull();
    expect(sanitizeNumberInput('', {maxValue: 100})).toBe('');
  });
});

const schema = z.object({
  steps: numberField({required: 'How many?', notANumber: 'A number'}).pipe(z.number().gt(0)),
  weight: optionalNumberField('A number'),
  date: z.date(),
  note: z.string(),
  name: z.string().min(1),
  nickname: z.string().optional(),
  sets: z.array(z.object({reps: z.number(), comment: z.string().optional()})),
});

// `name` is required because it refuses empty text, which `note` accepts. Array indexes work in
// both notations, and a path that leads nowhere isn't required.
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
])('isRequiredField returns for %s: %s', (path, isRequired) => {
  expect(isRequiredField(schema, path)).toBe(isRequired);
});
