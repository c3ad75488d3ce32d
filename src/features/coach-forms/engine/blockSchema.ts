/*
 * Checks a block's answers against rules derived from its type, its questions and whether it is
 * required. A builder per block type turns the displayed questions into a schema with one rule per
 * question id, and a rule turns an answer into a list of failures, which is empty if the answer is
 * valid. `validateBlock` runs these rules, gives each failure a path and offers the result as one
 * flag and a lookup of errors by path. Nothing is stored between calls.
 */
import {type FormBlockType, type FormQuestionType, MetricType} from '@/api/schemaTypes.generated';
import {
  MAX_BODY_FAT_IN_PERCENT,
  MAX_BODY_HEIGHT_IN_CM,
  MAX_BODY_WEIGHT_IN_KG,
  MIN_BODY_HEIGHT_IN_CM,
  MIN_BODY_WEIGHT_IN_KG,
  MIN_MEASUREMENT_VALUE,
} from '@/shared/measurement';

import {transformNumberInput} from '../model/answers';
import type {BlockValidation, FailureKind} from '../model/blockProps';
import type {FormAnswers, FormBlock, FormQuestion} from '../model/form.types';
import {getActiveQuestions, getMaxLength, searchBlockQuestionByType} from '../model/questions';

/**
 * Without a kind, the answer is invalid but `questionErrors` has nothing to report.
 */
interface Failure {
  kind?: FailureKind;
  /** Index of the invalid value. Undefined if the whole answer is invalid. */
  index?: number;
}

type Rule = (answer: string[] | null | undefined) => Failure[];

type BlockSchema = Record<string, Rule>;

/**
 * `moreThan` excludes its bound, `min` and `max` include theirs: 30 fails `moreThan: 30` but
 * passes `min: 30`.
 */
interface Limits {
  moreThan?: number;
  min?: number;
  max?: number;
}

const number =
  (isRequired: boolean, {moreThan = -Infinity, min = -Infinity, max = Infinity}: Limits): Rule =>
  answer => {
    const value = transformNumberInput(answer);
    if (value === null) return isRequired ? [{kind: 'required'}] : [];
    // Input that isn't a finite number fails even in an optional block, because only a missing
    // value may be left out.
    if (!Number.isFinite(value)) return [{}];
    if (value <= moreThan || value < min) return [{kind: 'min'}];
    return value > max ? [{kind: 'max'}] : [];
  };

const texts =
  (isRequired: boolean, {maxLength = Infinity, choices}: {maxLength?: number; choices?: string[]} = {}): Rule =>
  answer => {
    if (!answer?.length) return isRequired ? [{kind: 'required'}] : [];
    // Each entry is checked by itself: `['a', '']` in a required block gives one failure, at index
    // 1.
    return answer.flatMap((text, index): Failure[] => {
      if (!text) return isRequired ? [{kind: 'required', index}] : [];
      // `length` counts UTF-16 units, so an emoji may use up two of the limit.
      if (text.length > maxLength) return [{kind: 'max', index}];
      return choices && !choices.includes(text) ? [{index}] : [];
    });
  };

/** An empty text counts, because a photo may have no file name. */
const atLeastOne: Rule = answer => (answer?.length ? [] : [{kind: 'min'}]);

const multilineText = (question: FormQuestion, isRequired = false) =>
  texts(isRequired, {maxLength: getMaxLength(question)});

/**
 * Questions that the block doesn't have are dropped, so builders can list rules without checking
 * first.
 */
const toSchema = (rules: [question: FormQuestion | undefined, rule: Rule][]): BlockSchema =>
  Object.fromEntries(rules.flatMap(([question, rule]) => (question ? [[question.id, rule]] : [])));

type SchemaBuilder = (questions: FormQuestion[], isRequired: boolean) => BlockSchema;

/**
 * The order of the questions decides, not the order of the types.
 */
const firstOfType = (questions: FormQuestion[], ...types: FormQuestionType[]) =>
  questions.find(({type}) => type && types.includes(type));

/**
 * Height and weight must lie above their minimum here, while a body measurement may equal the
 * minimum weight.
 */
const physiology: SchemaBuilder = (questions, isRequired) => {
  const find = searchBlockQuestionByType(questions);
  return toSchema([
    [find(MetricType.Height), number(isRequired, {moreThan: MIN_BODY_HEIGHT_IN_CM, max: MAX_BODY_HEIGHT_IN_CM})],
    [find(MetricType.Weight), number(isRequired, {moreThan: MIN_BODY_WEIGHT_IN_KG, max: MAX_BODY_WEIGHT_IN_KG})],
    [find(MetricType.FatPercent), number(isRequired, {min: MIN_MEASUREMENT_VALUE, max: MAX_BODY_FAT_IN_PERCENT})],
    [find(MetricType.Sex), texts(isRequired, {choices: ['1', '2']})],
  ]);
};

const bodyMeasurement: SchemaBuilder = (questions, isRequired) => {
  const find = searchBlockQuestionByType(questions);
  return toSchema([
    [find(MetricType.Weight), number(isRequired, {min: MIN_BODY_WEIGHT_IN_KG, max: MAX_BODY_WEIGHT_IN_KG})],
    [find(MetricType.FatPercent), number(isRequired, {min: MIN_MEASUREMENT_VALUE, max: MAX_BODY_FAT_IN_PERCENT})],
  ]);
};

/**
 * Every question gets the same rule, with no upper limit.
 */
const circumference: SchemaBuilder = (questions, isRequired) =>
  toSchema(questions.map(question => [question, number(isRequired, {moreThan: MIN_MEASUREMENT_VALUE})]));

const text: SchemaBuilder = (questions, isRequired) => {
  const question = firstOfType(questions, 'multiLineText');
  return question ? {[question.id]: multilineText(question, isRequired)} : {};
};

const rating: SchemaBuilder = (questions, isRequired) =>
  toSchema([[firstOfType(questions, 'intensity', 'smiley', 'stars'), texts(isRequired)]]);

const select: SchemaBuilder = (questions, isRequired) => ({
  ...toSchema([[firstOfType(questions, 'select', 'multiSelect'), texts(isRequired)]]),
  // The text that accompanies a choice is always optional.
  ...text(questions, false),
});

/**
 * Each question needs its own photo in a required block; an optional block has no rules.
 */
const progressPictures: SchemaBuilder = (questions, isRequired) =>
  isRequired ? toSchema(questions.map(question => [question, atLeastOne])) : {};

/**
 * Asks for a value but sets no range.
 */
const duration: SchemaBuilder = (questions, isRequired) =>
  toSchema([[firstOfType(questions, 'number'), texts(isRequired)]]);

/**
 * A type without a builder, such as `text`, gets no rules and is valid even if required.
 */
const builders: Partial<Record<FormBlockType, SchemaBuilder>> = {
  physiology,
  bodyMeasurement,
  circumference,
  healthAssessmentHeightWaistRatio: circumference,
  multiLineText: text,
  trainingEquipment: text,
  badHabits: text,
  goodHabits: text,
  rating,
  select,
  allergies: select,
  activityLevel: select,
  activityLevelWork: select,
  dietaryPreferences: select,
  eatingDisorders: select,
  excludeIngredientsGroup: select,
  injuries: select,
  trainingSchedule: select,
  trainingLocation: select,
  trainingExperience: select,
  jenkinsSleepScale: select,
  healthAssessmentActivityLevel: select,
  healthAssessmentMentalWellbeing: select,
  healthAssessmentNutrition: select,
  sleepQuality: select,
  nps: select,
  progressPictures,
  sleepDuration: duration,
};

/** Only includes questions that are displayed. The client can't answer the others. */
function getBlockSchema({type, questions, required}: FormBlock): BlockSchema {
  const build = type && builders[type];
  // Text blocks display their first question, even if it's inactive.
  const displayedQuestions = type === 'multiLineText' ? (questions?.slice(0, 1) ?? []) : getActiveQuestions(questions);
  return build ? build(displayedQuestions, Boolean(required)) : {};
}

export function validateBlock(block: FormBlock, formData: FormAnswers): BlockValidation {
  const failures = Object.entries(getBlockSchema(block)).flatMap(([id, rule]) =>
    rule(formData[id]).map(({kind, index}) => ({path: index === undefined ? id : `${id}[${index}]`, kind})),
  );
  return {
    isValid: failures.length === 0,
    // Paths must match exactly: a failure at `text[0]` isn't found under `text`. If several match,
    // the last one with a kind counts.
    questionErrors: path => {
      const kind = failures.findLast(failure => failure.path === path && failure.kind)?.kind;
      return kind ? {[kind]: true} : {};
    },
  };
}
