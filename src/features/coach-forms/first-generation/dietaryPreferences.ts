/*
 * Works out which dietary options a selection disables or adds, and rebuilds the answer when one
 * group changes. Main and other preferences share a single answer array, so `changePreferences`
 * splits it by group, swaps the changed group's part and then applies the options' rules to the
 * result. An activated id also counts as disabled, since it follows from another choice.
 */
import type {QuestionOption} from '../model/form.types';

const unique = (ids: string[]) => [...new Set(ids.filter(Boolean))];

/** Activated options are implied by the selection. Disabled options can't be selected. */
export function getDisabledAndActivatedOptions(options: readonly QuestionOption[], chosen: readonly string[]) {
  // Chosen options without metadata add no rule.
  const rules = options.flatMap(({id, metadata}) => (metadata && chosen.includes(id) ? [metadata] : []));
  return {
    disabledOptions: unique(
      rules.flatMap(({disablePreferenceIds, activatePreferenceIds}) => [
        ...(disablePreferenceIds ?? []),
        ...(activatePreferenceIds ?? []),
      ]),
    ),
    activatedOptions: unique(rules.flatMap(({activatePreferenceIds}) => activatePreferenceIds ?? [])),
  };
}

/** Only one main preference can be selected. */
export function groupPreferences(options: readonly QuestionOption[], answer: readonly string[]) {
  const main = options.filter(({metadata}) => metadata?.isMainPreference);
  const others = options.filter(option => !main.includes(option));
  const group = (members: QuestionOption[]) => ({
    options: members,
    values: answer.filter(value => members.some(({id}) => id === value)),
  });
  return {main: group(main), others: group(others)};
}

interface PreferenceChange {
  options: readonly QuestionOption[];
  answer: readonly string[];
  /** The selection in the changed group, before and after. */
  previous: readonly string[];
  next: readonly string[];
}

/** Returns the new answer. Implied options come last. */
export function changePreferences({options, answer, previous, next}: PreferenceChange) {
  const {main, others} = groupPreferences(options, answer);
  const selected = [...main.values, ...others.values];
  const before = getDisabledAndActivatedOptions(options, selected);
  // Ids disabled by the old selection go first, including the implied ones, so an implied option
  // doesn't outlive its cause. Example: A activates B and the answer is [A, B]. With `previous`
  // [A] and `next` [], both go and the result is [].
  const chosen = [...selected.filter(id => !before.disabledOptions.includes(id) && !previous.includes(id)), ...next];
  const after = getDisabledAndActivatedOptions(options, chosen);
  const isRemoved = (id: string) => after.disabledOptions.includes(id) || before.activatedOptions.includes(id);
  return [...chosen.filter(id => !isRemoved(id)), ...after.activatedOptions];
}
