/*
 * Provides the form blocks in which the client chooses from options. Simple blocks come from the
 * `choiceBlock` factory and differ only in question type and style. The others add a text question
 * or reorder the options. All of them find their questions through the block's props, render
 * nothing if a required one is missing, and report changes to the form instead of holding state.
 */
import {type FormQuestionType, MetricType} from '@/api/schemaTypes.generated';
import {YStack} from '@/ui';

import type {BlockProps} from '../model/blockProps';
import type {FormQuestion} from '../model/form.types';
import {getChoice} from '../model/getChoice';

import {CoachFormBuilderMultiline} from './CoachFormBuilderMultiline';
import {CoachFormBuilderSelect, type CoachFormBuilderSelectProps} from './select/CoachFormBuilderSelect';

type SelectStyle = Pick<CoachFormBuilderSelectProps, 'layout' | 'multiple'>;

/**
 * Call this at module level only. Calling it during a render would create a new component type
 * each time, and React would remount the select.
 */
const choiceBlock = (questionType: FormQuestionType | MetricType, style: SelectStyle) =>
  function ChoiceBlock({findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
    const question = findQuestionByType(questionType);
    return question ? (
      <CoachFormBuilderSelect
        {...style}
        question={question}
        values={formData[question.id]}
        onChange={onQuestionFormDataChanged}
      />
    ) : null;
  };

export const ActivityLevelBlock = choiceBlock(MetricType.ActivityLevel, {layout: 'column'});
export const ActivityLevelWorkBlock = choiceBlock(MetricType.ActivityLevelWork, {layout: 'column'});
export const AllergiesBlock = choiceBlock(MetricType.Allergies, {layout: 'row', multiple: true});
/**
 * Searches by the general `select` type instead of a metric, so the block relies on
 * `findQuestionByType` to return the right question. The sleep and score blocks do the same.
 */
export const EatingDisordersBlock = choiceBlock('select', {layout: 'column'});
export const ExcludeIngredientsGroupBlock = choiceBlock(MetricType.ExcludeIngredientsGroup, {
  layout: 'search',
  multiple: true,
});
export const JenkinsSleepScaleBlock = choiceBlock('select', {layout: 'column'});
export const ScoreBlock = choiceBlock('select', {layout: 'score'});
export const TrainingLocationBlock = choiceBlock(MetricType.TrainingLocation, {layout: 'column', multiple: true});

/** In the US, the week starts on Sunday, which is the last option. */
const startWithLastOption = (question: FormQuestion): FormQuestion => ({
  ...question,
  data: question.data?.map(entry =>
    entry.type === 'options' && Array.isArray(entry.value)
      ? {...entry, value: [...entry.value.slice(-1), ...entry.value.slice(0, -1)]}
      : entry,
  ),
});

/**
 * For the US, options Monday to Sunday become Sunday, Monday to Saturday. Only a copy of the
 * question is reordered and the options themselves stay the same. Without a country, the original
 * order is used.
 */
export function TrainingScheduleBlock({findQuestionByType, formData, onQuestionFormDataChanged, country}: BlockProps) {
  const question = findQuestionByType(MetricType.TrainingSchedule);
  if (!question) return null;
  return (
    <CoachFormBuilderSelect
      multiple
      question={country?.toLowerCase() === 'us' ? startWithLastOption(question) : question}
      values={formData[question.id]}
      onChange={onQuestionFormDataChanged}
    />
  );
}

export function InjuriesBlock(props: BlockProps) {
  const {findQuestionByType, formData, onQuestionFormDataChanged} = props;
  const question = findQuestionByType(MetricType.Injuries);
  const textQuestion = findQuestionByType('multiLineText');
  // Both questions are required: without the text question, the selection isn't displayed either.
  if (!question || !textQuestion) return null;
  return (
    <YStack w="100%" gap="$24">
      <CoachFormBuilderSelect
        multiple
        question={question}
        values={formData[question.id]}
        onChange={onQuestionFormDataChanged}
      />
      <CoachFormBuilderMultiline {...props} question={textQuestion} />
    </YStack>
  );
}

/** Changing the selection clears the text. */
export function TrainingExperienceBlock(props: BlockProps) {
  // Needs `onFormDataChanged` instead of the handler for a single question, because one selection
  // changes two answers. The updater works on the current answers, so both change together and the
  // others are preserved.
  const {findQuestionByType, formData, onFormDataChanged} = props;
  const question = findQuestionByType(MetricType.TrainingExperience);
  const textQuestion = findQuestionByType('multiLineText');
  if (!question || !textQuestion) return null;
  return (
    <CoachFormBuilderSelect
      layout="column"
      question={question}
      values={formData[question.id]}
      onChange={(id, values) => onFormDataChanged(current => ({...current, [id]: values, [textQuestion.id]: []}))}
    >
      <CoachFormBuilderMultiline {...props} question={textQuestion} />
    </CoachFormBuilderSelect>
  );
}

/** The last option can ask for additional text. */
export function SelectBlock(props: BlockProps) {
  // `getChoice` finds the question, its options and the optional text question, and `choose`
  // applies a selection. Unlike in the blocks above, a missing text question doesn't hide the
  // select.
  const choice = getChoice(props);
  if (!choice) return null;
  const {question, options, answer, multiple, textQuestion, choose} = choice;
  const text = textQuestion && <CoachFormBuilderMultiline {...props} question={textQuestion} />;
  // The entries of `optionsChildren` match the options by index: with three options, only the
  // third gets the text field. The id passed to `onChange` isn't needed, as `choose` takes only
  // the values.
  return (
    <CoachFormBuilderSelect
      layout="column"
      question={question}
      multiple={multiple}
      values={answer}
      onChange={(_, chosen) => choose(chosen)}
      optionsChildren={options.map((_, index) => index === options.length - 1 && text)}
    />
  );
}
