/*
 * Splits one dietary question into two selects, the first for the main preference and the second
 * for the others. Both write to the same answer, so every change is merged by `changePreferences`,
 * which also adds and removes implied options.
 */
import {MetricType} from '@/api/schemaTypes.generated';
import {YStack} from '@/ui';

import type {BlockProps} from '../model/blockProps';
import {getEnabledOptions} from '../model/questions';

import {changePreferences, getDisabledAndActivatedOptions, groupPreferences} from './dietaryPreferences';
import {CoachFormBuilderSelect} from './select/CoachFormBuilderSelect';

/** One main preference and any number of others, some of which the main one implies. */
export function DietaryPreferencesBlock({findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
  const question = findQuestionByType(MetricType.DietaryPreferences);
  if (!question) return null;

  const options = getEnabledOptions(question);
  const answer = formData[question.id] ?? [];
  const {main, others} = groupPreferences(options, answer);
  // Uses the values of both selects, because a choice in one can disable or activate options in
  // the other.
  const {disabledOptions, activatedOptions} = getDisabledAndActivatedOptions(options, [
    ...main.values,
    ...others.values,
  ]);
  const shared = {question, disabledOptions, preselectedOptions: activatedOptions};
  // Each select knows only its own values. `previous` tells the merge which part of the answer
  // `next` replaces.
  const changeFrom = (previous: string[]) => (id: string, next: string[]) =>
    onQuestionFormDataChanged(id, changePreferences({options, answer, previous, next}));
  return (
    <YStack w="100%" gap="$32">
      <CoachFormBuilderSelect {...shared} {...main} onChange={changeFrom(main.values)} />
      <CoachFormBuilderSelect {...shared} {...others} multiple onChange={changeFrom(others.values)} />
    </YStack>
  );
}
