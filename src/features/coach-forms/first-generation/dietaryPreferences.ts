import type {QuestionOption} from '../model/form.types';

const unique = (ids: string[]) => [...new Set(ids.filter(Boolean))];

/** What the chosen options decide about others: an activated one goes without saying, a disabled one can't be chosen. */
export function getDisabledAndActivatedOptions(options: readonly QuestionOption[], chosen: readonly string[]) {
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

/** The preferences in two groups. Only one option of the main group can be chosen. */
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
  /** What was chosen in the group that changes, and what is now. */
  previous: readonly string[];
  next: readonly string[];
}

/** The new answer after a change in one group. What the choice activates stands last. */
export function changePreferences({options, answer, previous, next}: PreferenceChange) {
  const {main, others} = groupPreferences(options, answer);
  const known = [...main.values, ...others.values];
  const before = getDisabledAndActivatedOptions(options, known);
  const chosen = [...known.filter(id => !before.disabledOptions.includes(id) && !previous.includes(id)), ...next];
  const after = getDisabledAndActivatedOptions(options, chosen);
  const isGone = (id: string) => after.disabledOptions.includes(id) || before.activatedOptions.includes(id);
  return [...chosen.filter(id => !isGone(id)), ...after.activatedOptions];
}
