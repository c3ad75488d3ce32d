/*
 * Tests the form engine by calling its functions directly, without rendering anything: validation
 * of blocks, enabled options, weighted progress, the answers that are sent, and the merging of a
 * health assessment into an onboarding form. Small helpers build questions, blocks and sections
 * with defaults, so a test spells out little more than the fields it depends on. Tables pair an
 * input with its expected result, and their numbers pin down limits that the validation rules
 * import from elsewhere.
 */
import type {FormBlockType, FormQuestionType, MetricType} from '@/api/schemaTypes.generated';

import {mapFormDataToCoachFormPayloadInput} from '../model/answers';
import type {FormAnswers, FormBlock, FormQuestion, FormSection} from '../model/form.types';
import {getEnabledOptions} from '../model/questions';

import {validateBlock} from './blockSchema';
import {determineWeightedProgress, getSteps, getWeightedSectionProgress} from './formProgress';
import {getAnswersToSend} from './submission/getAnswersToSend';
import {
  appendHealthAssessmentFormVersion,
  removeDuplicateJenkinsSleepAssesmentBlock,
  splitOnboardingFormValues,
} from './submission/healthAssessmentSection';

/**
 * Active unless a test says otherwise, because validation skips inactive questions except in
 * `multiLineText` blocks.
 */
const question = (
  id: string,
  type: FormQuestionType,
  {metricType, isActive = true, data}: Partial<FormQuestion> = {},
): FormQuestion => ({id, type, metricType, isActive, data});
/**
 * The metric doubles as the id, so `{weight: ['700']}` answers `measure('weight')`.
 */
const measure = (metricType: MetricType) => question(metricType, 'number', {metricType});
/**
 * Takes a string too, because a limit of `'3'` has to work like the number. Without a limit,
 * `data` is null.
 */
const text = (maxLength?: number | string) =>
  question('text', 'multiLineText', {data: maxLength ? [{type: 'maxLength', value: maxLength}] : null});
/**
 * The default type has no validation rules, so such blocks merely serve as steps.
 */
const block = (id: string, rest: Partial<FormBlock> = {}): FormBlock => ({id, type: 'text', ...rest});
const section = (id: string, ...blocks: FormBlock[]): FormSection => ({id, type: 'custom', blocks});

const check = (type: FormBlockType, required: boolean, questions: FormQuestion[], answers: FormAnswers) =>
  validateBlock({id: 'block', type, required, questions}, answers);

describe('validateBlock', () => {
  const select = question('choice', 'select');
  // Shares its id with `select`, so `isActive` is the only difference between them.
  const hidden = question('choice', 'select', {isActive: false});

  // The last column holds the expected validity twice, for a required and for an optional block.
  // An input that is wrong rather than missing fails in both.
  test.each<[string, FormBlockType, FormQuestion, string[] | null, {required: boolean; optional: boolean}]>([
    ['accepts 30 kg in a check-in', 'bodyMeasurement', measure('weight'), ['30'], {required: true, optional: true}],
    ['rejects 30 kg in physiology', 'physiology', measure('weight'), ['30'], {required: false, optional: false}],
    ['accepts 30.1 kg in physiology', 'physiology', measure('weight'), ['30.1'], {required: true, optional: true}],
    ['accepts 300 cm', 'physiology', measure('height'), ['300'], {required: true, optional: true}],
    ['rejects 300.5 cm', 'physiology', measure('height'), ['300.5'], {required: false, optional: false}],
    ['requires a height unless optional', 'physiology', measure('height'), [''], {required: false, optional: true}],
    ['rejects a decimal comma', 'bodyMeasurement', measure('weight'), ['72,5'], {required: false, optional: false}],
    [
      'rejects a waist of 0 cm',
      'circumference',
      measure('waistCircumference'),
      ['0'],
      {required: false, optional: false},
    ],
    ['accepts a choice', 'select', select, ['a'], {required: true, optional: true}],
    ['requires a choice unless optional', 'select', select, [], {required: false, optional: true}],
    ['ignores an inactive question', 'select', hidden, null, {required: true, optional: true}],
    ['requires a text unless optional', 'multiLineText', text(), [''], {required: false, optional: true}],
    [
      'requires an inactive text question unless optional',
      'multiLineText',
      {...text(), isActive: false},
      null,
      {required: false, optional: true},
    ],
    ['rejects a text over the limit', 'multiLineText', text('3'), ['four'], {required: false, optional: false}],
    [
      'accepts a photo without a file name',
      'progressPictures',
      question('side', 'media'),
      [''],
      {required: true, optional: true},
    ],
    [
      'requires a duration unless optional',
      'sleepDuration',
      measure('duration'),
      null,
      {required: false, optional: true},
    ],
    [
      'requires a rating unless optional',
      'rating',
      question('stars', 'stars'),
      [''],
      {required: false, optional: true},
    ],
  ])('%s', (_, type, input, answer, {required, optional}) => {
    const answers = {[input.id]: answer};
    expect(check(type, true, [input], answers).isValid).toBe(required);
    expect(check(type, false, [input], answers).isValid).toBe(optional);
  });

  test('returns the type of error for each question', () => {
    const questions = [measure('weight'), measure('fatPercent')];
    const {questionErrors} = check('bodyMeasurement', true, questions, {weight: ['700']});
    expect(questionErrors('weight')).toEqual({max: true});
    expect(questionErrors('fatPercent')).toEqual({required: true});
    // Two emoji have a `length` of 4, which exceeds 3. The path names the entry, because texts
    // fail one by one.
    expect(check('multiLineText', false, [text(3)], {text: ['🙂🙂']}).questionErrors('text[0]')).toEqual({max: true});
  });
});

test('getEnabledOptions leaves out ignored options', () => {
  const data = [
    {
      type: 'options' as const,
      value: [
        {id: 'a', label: 'A'},
        {id: 'b', label: 'B'},
      ],
    },
    {type: 'ignoredOptions' as const, value: [{id: 'a'}]},
  ];
  expect(getEnabledOptions(question('choice', 'select', {data}))).toEqual([{id: 'b', label: 'B'}]);
  // A question without `data` gives an empty list rather than null.
  expect(getEnabledOptions(question('choice', 'select'))).toEqual([]);
});

describe('form progress', () => {
  // In the last row the outer sections weigh 2 and the middle one 3, so the steps end at 2/7, 5/7
  // and 7/7.
  test.each([
    ['is even in one section', [4], [0.25, 0.5, 0.75, 1]],
    ['is even in two sections', [2, 2], [0.25, 0.5, 0.75, 1]],
    ['counts the first and last of three sections less', [1, 1, 1], [2 / 7, 5 / 7, 1]],
  ])('%s', (_, counts, expected) => {
    // `[2, 2]` builds the blocks `0.0`, `0.1`, `1.0` and `1.1`, so each id is unique.
    const sections = counts.map((count, index) =>
      section(`${index}`, ...Array.from({length: count}, (__, position) => block(`${index}.${position}`))),
    );
    const progress = getSteps(sections).map(currentBlock => determineWeightedProgress({currentBlock, sections}));
    // Rounded to six digits, because sums of fractions may differ in the last bits.
    expect(progress.map(value => value.toFixed(6))).toEqual(expected.map(value => value.toFixed(6)));
  });

  test('reaches the sections of four at 20, 50 and 80%', () => {
    // With the same weights, four sections count 2, 3, 3 and 2 of 10, so the later ones start
    // after 2, 5 and 8.
    expect([1, 2, 3].map(index => Number(getWeightedSectionProgress(index, 4).toFixed(6)))).toEqual([0.2, 0.5, 0.8]);
  });

  test('counts child blocks as steps after their parent', () => {
    const parent = block('parent', {childBlocks: [block('first'), block('second')]});
    expect(getSteps([section('one', parent, block('next'))]).map(({id}) => id)).toEqual([
      'parent',
      'first',
      'second',
      'next',
    ]);
  });
});

describe('submitted answers', () => {
  test('leave out unanswered questions, but keep empty texts when editing', () => {
    // Covers a partly empty answer, an empty text, null and an empty list.
    const answers = {both: ['yes', ''], emptied: [''], none: null, nothing: []};
    expect(mapFormDataToCoachFormPayloadInput(answers)).toEqual([{coachFormQuestionId: 'both', values: ['yes']}]);
    // With `true`, empty texts stay in, while null and empty lists are still left out.
    expect(mapFormDataToCoachFormPayloadInput(answers, true)).toEqual([
      {coachFormQuestionId: 'both', values: ['yes', '']},
      {coachFormQuestionId: 'emptied', values: ['']},
    ]);
  });

  const questions = [question('front', 'media'), question('side', 'media')];
  const pictures = block('pictures', {type: 'progressPictures', questions});
  // `front` holds the URL of a stored photo, which must not be sent back as an answer.
  const storedAnswers = {front: ['https://stored/front'], choice: ['a'], note: ['Fine']};

  test.each([
    ['contain new photos as file ids', {side: 'file-7'}, {choice: ['a'], note: ['Fine'], side: ['file-7']}],
    ['contain neither file names nor URLs of photos', {}, {choice: ['a'], note: ['Fine']}],
  ])('%s', (_, uploadedPictures, expected) => {
    // Runs with the photo block at the top level and as a child, because both must be recognized.
    for (const sections of [[section('one', pictures)], [section('one', block('parent', {childBlocks: [pictures]}))]]) {
      // A newly picked photo has its file name as the answer until the uploaded file id replaces
      // it.
      const formData = {...storedAnswers, side: ['IMG_1.jpg']};
      expect(
        getAnswersToSend({formVersion: {id: 'form', sections}, formData, storedAnswers, uploadedPictures}),
      ).toEqual(expected);
    }
  });

  test('clear a stored answer that was removed', () => {
    const formVersion = {id: 'form', sections: []};
    // `choice` had a stored answer, so emptying it sends an empty text to clear it. `other` had
    // none and stays an empty list.
    const formData = {choice: [], other: [], note: ['Fine']};
    const stored = {choice: ['a'], note: ['Good']};
    expect(getAnswersToSend({formVersion, formData, storedAnswers: stored, uploadedPictures: {}})).toEqual({
      choice: [''],
      other: [],
      note: ['Fine'],
    });
  });
});

test('a health assessment merged into an onboarding form keeps its own answers, and is the only one to ask about sleep', () => {
  // Both forms ask about sleep, with different question ids, so the result shows which block was
  // kept.
  const sleep = (id: string) => block(`sleep ${id}`, {type: 'jenkinsSleepScale', questions: [question(id, 'select')]});
  const parent = block('parent', {childBlocks: [block('child', {questions: [question('child', 'select')]})]});
  const onboarding = {id: 'onboarding', sections: [section('one', sleep('general'), block('goal'))]};
  const assessment = {id: 'health', sections: [section('a', sleep('health')), section('b', parent)]};

  const merged = appendHealthAssessmentFormVersion(onboarding, assessment);
  expect(merged.id).toBe('onboarding');
  // One onboarding section and two assessment sections give two in total, so the assessment takes
  // up a single section.
  expect(merged.sections).toHaveLength(2);
  expect(getSteps(removeDuplicateJenkinsSleepAssesmentBlock(merged.sections!)).map(({id}) => id)).toEqual([
    'goal',
    'sleep health',
    'parent',
    'child',
  ]);
  // Splits by question id, child blocks included: `child` belongs to the assessment.
  expect(splitOnboardingFormValues({general: ['1'], health: ['2'], child: ['3']}, merged)).toEqual({
    onboardingValues: {general: ['1']},
    healthAssessmentValues: {health: ['2'], child: ['3']},
  });
});
