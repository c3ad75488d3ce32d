import type {FormBlockType, FormQuestionType, MetricType} from '@/api/schemaTypes.generated';

import {mapFormDataToCoachFormPayloadInput} from '../model/answers';
import type {FormAnswers, FormBlock, FormQuestion, FormSection} from '../model/form.types';
import {getEnabledOptions} from '../model/questions';

import {validateBlock} from './blockSchema';
import {determineWeightedProgress, getSteps, getWeightedSectionProgress} from './formProgress';
import {getAnswersToSend} from './submission/answersToSend';
import {
  appendHealthAssessmentFormVersion,
  removeDuplicateJenkinsSleepAssesmentBlock,
  splitOnboardingFormValues,
} from './submission/healthAssessmentSection';

const question = (
  id: string,
  type: FormQuestionType,
  {metricType, isActive = true, data}: Partial<FormQuestion> = {},
): FormQuestion => ({id, type, metricType, isActive, data});
const measure = (metricType: MetricType) => question(metricType, 'number', {metricType});
const text = (maxLength?: number | string) =>
  question('text', 'multiLineText', {data: maxLength ? [{type: 'maxLength', value: maxLength}] : null});
const block = (id: string, rest: Partial<FormBlock> = {}): FormBlock => ({id, type: 'text', ...rest});
const section = (id: string, ...blocks: FormBlock[]): FormSection => ({id, type: 'custom', blocks});

const check = (type: FormBlockType, required: boolean, questions: FormQuestion[], answers: FormAnswers) =>
  validateBlock({id: 'block', type, required, questions}, answers);

describe('a step may be left', () => {
  const select = question('choice', 'select');
  const hidden = question('choice', 'select', {isActive: false});

  test.each<[string, FormBlockType, FormQuestion, string[] | null, {required: boolean; optional: boolean}]>([
    ['with 30 kg in a check-in', 'bodyMeasurement', measure('weight'), ['30'], {required: true, optional: true}],
    ['not with 30 kg in physiology', 'physiology', measure('weight'), ['30'], {required: false, optional: false}],
    ['with 30.1 kg in physiology', 'physiology', measure('weight'), ['30.1'], {required: true, optional: true}],
    ['with 300 cm', 'physiology', measure('height'), ['300'], {required: true, optional: true}],
    ['not with 300.5 cm', 'physiology', measure('height'), ['300.5'], {required: false, optional: false}],
    ['without a height only if optional', 'physiology', measure('height'), [''], {required: false, optional: true}],
    ['not with a comma', 'bodyMeasurement', measure('weight'), ['72,5'], {required: false, optional: false}],
    [
      'not with no waist at all',
      'circumference',
      measure('waistCircumference'),
      ['0'],
      {required: false, optional: false},
    ],
    ['with a choice', 'select', select, ['a'], {required: true, optional: true}],
    ['without one only if optional', 'select', select, [], {required: false, optional: true}],
    ['when the choice is not asked', 'select', hidden, null, {required: true, optional: true}],
    ['without a text only if optional', 'multiLineText', text(), [''], {required: false, optional: true}],
    [
      'without a text that looks inactive only if optional',
      'multiLineText',
      {...text(), isActive: false},
      null,
      {required: false, optional: true},
    ],
    ['not with too long a text', 'multiLineText', text('3'), ['four'], {required: false, optional: false}],
    [
      'with a picture without a name',
      'progressPictures',
      question('side', 'media'),
      [''],
      {required: true, optional: true},
    ],
    ['without a sleep only if optional', 'sleepDuration', measure('duration'), null, {required: false, optional: true}],
    [
      'without a rating only if optional',
      'rating',
      question('stars', 'stars'),
      [''],
      {required: false, optional: true},
    ],
  ])('%s', (_, type, asked, answer, {required, optional}) => {
    const answers = {[asked.id]: answer};
    expect(check(type, true, [asked], answers).isValid).toBe(required);
    expect(check(type, false, [asked], answers).isValid).toBe(optional);
  });

  test('says at which answer it fails, and how', () => {
    const questions = [measure('weight'), measure('fatPercent')];
    const {questionErrors} = check('bodyMeasurement', true, questions, {weight: ['700']});
    expect(questionErrors('weight')).toEqual({max: true});
    expect(questionErrors('fatPercent')).toEqual({required: true});
    expect(check('multiLineText', false, [text(3)], {text: ['🙂🙂']}).questionErrors('text[0]')).toEqual({max: true});
  });
});

test('an ignored option is not offered', () => {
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
  expect(getEnabledOptions(question('choice', 'select'))).toEqual([]);
});

describe('progress', () => {
  test.each([
    ['one section', [4], [0.25, 0.5, 0.75, 1]],
    ['two sections', [2, 2], [0.25, 0.5, 0.75, 1]],
    ['three sections: the outer ones weigh less', [1, 1, 1], [2 / 7, 5 / 7, 1]],
  ])('of %s', (_, counts, expected) => {
    const sections = counts.map((count, index) =>
      section(`${index}`, ...Array.from({length: count}, (__, position) => block(`${index}.${position}`))),
    );
    const progress = getSteps(sections).map(currentBlock => determineWeightedProgress({currentBlock, sections}));
    expect(progress.map(value => value.toFixed(6))).toEqual(expected.map(value => value.toFixed(6)));
  });

  test('marks the boundaries of four sections at 20, 50 and 80 %', () => {
    expect([1, 2, 3].map(index => Number(getWeightedSectionProgress(index, 4).toFixed(6)))).toEqual([0.2, 0.5, 0.8]);
  });

  test('counts child blocks as steps right after their parent', () => {
    const parent = block('parent', {childBlocks: [block('first'), block('second')]});
    expect(getSteps([section('one', parent, block('next'))]).map(({id}) => id)).toEqual([
      'parent',
      'first',
      'second',
      'next',
    ]);
  });
});

describe('what is sent', () => {
  test('leaves out what has no answer; a change keeps the emptied texts', () => {
    const answers = {both: ['yes', ''], emptied: [''], none: null, nothing: []};
    expect(mapFormDataToCoachFormPayloadInput(answers)).toEqual([{coachFormQuestionId: 'both', values: ['yes']}]);
    expect(mapFormDataToCoachFormPayloadInput(answers, true)).toEqual([
      {coachFormQuestionId: 'both', values: ['yes', '']},
      {coachFormQuestionId: 'emptied', values: ['']},
    ]);
  });

  const questions = [question('front', 'media'), question('side', 'media')];
  const pictures = block('pictures', {type: 'progressPictures', questions});
  const storedAnswers = {front: ['https://stored/front'], choice: ['a'], note: ['Fine']};

  test.each([
    ['only new pictures, as their file', {side: 'file-7'}, {choice: ['a'], note: ['Fine'], side: ['file-7']}],
    ['no name and no address when they go without', {}, {choice: ['a'], note: ['Fine']}],
  ])('of pictures: %s', (_, uploadedPictures, expected) => {
    for (const sections of [[section('one', pictures)], [section('one', block('parent', {childBlocks: [pictures]}))]]) {
      const formData = {...storedAnswers, side: ['IMG_1.jpg']};
      expect(
        getAnswersToSend({formVersion: {id: 'form', sections}, formData, storedAnswers, uploadedPictures}),
      ).toEqual(expected);
    }
  });

  test('replaces a stored answer that was taken back', () => {
    const formVersion = {id: 'form', sections: []};
    const formData = {choice: [], other: [], note: ['Fine']};
    const stored = {choice: ['a'], note: ['Good']};
    expect(getAnswersToSend({formVersion, formData, storedAnswers: stored, uploadedPictures: {}})).toEqual({
      choice: [''],
      other: [],
      note: ['Fine'],
    });
  });
});

test('a health assessment inside an onboarding form gets its own answers, and asks for the sleep alone', () => {
  const sleep = (id: string) => block(`sleep ${id}`, {type: 'jenkinsSleepScale', questions: [question(id, 'select')]});
  const parent = block('parent', {childBlocks: [block('child', {questions: [question('child', 'select')]})]});
  const onboarding = {id: 'onboarding', sections: [section('one', sleep('general'), block('goal'))]};
  const assessment = {id: 'health', sections: [section('a', sleep('health')), section('b', parent)]};

  const merged = appendHealthAssessmentFormVersion(onboarding, assessment);
  expect(merged.id).toBe('onboarding');
  expect(merged.sections).toHaveLength(2);
  expect(getSteps(removeDuplicateJenkinsSleepAssesmentBlock(merged.sections!)).map(({id}) => id)).toEqual([
    'goal',
    'sleep health',
    'parent',
    'child',
  ]);
  expect(splitOnboardingFormValues({general: ['1'], health: ['2'], child: ['3']}, merged)).toEqual({
    onboardingValues: {general: ['1']},
    healthAssessmentValues: {health: ['2'], child: ['3']},
  });
});
