/*
 * Shows the options of a question in one of four layouts and reports changes as the question's
 * complete list of chosen ids. The component keeps no selection of its own: `values` comes in from
 * the parent, a shared hook turns presses into new lists, and `onChange` hands these back. The
 * layouts receive the same set of choice props, and the search also gets the callbacks for
 * removing one option and replacing the list.
 */
import type {ReactNode} from 'react';

import type {FormQuestion, QuestionOption} from '../../model/form.types';
import {getEnabledOptions} from '../../model/questions';
import {useCoachFormBuilderSelectOptions} from '../../model/useCoachFormBuilderSelectOptions';

import {CoachFormBuilderSelectColumn} from './CoachFormBuilderSelectColumn';
import {CoachFormBuilderSelectRow} from './CoachFormBuilderSelectRow';
import {CoachFormBuilderSelectScore} from './CoachFormBuilderSelectScore';
import {CoachFormBuilderSelectSearch} from './CoachFormBuilderSelectSearch';

export interface CoachFormBuilderSelectProps {
  question: FormQuestion;
  options?: QuestionOption[];
  multiple?: boolean;
  /** Cards, chips that wrap, a numeric scale, or a search on its own screen. */
  layout?: 'column' | 'row' | 'score' | 'search';
  values: readonly string[] | null | undefined;
  onChange: (questionId: string, values: string[]) => void;
  /** Only supported by the `row` layout. */
  disabledOptions?: readonly string[];
  /** Always displayed as selected. */
  preselectedOptions?: readonly string[];
  /**
   * Extra content for a selected card. Only the `column` layout renders it.
   */
  children?: ReactNode;
  /** One for each card. Overrides `children`. */
  optionsChildren?: readonly ReactNode[];
}

export interface SelectLayoutProps {
  options: QuestionOption[];
  /** In the order of selection. */
  selectedOptions: string[];
  multiple: boolean;
  toggleOption: (id: string) => void;
}

export function CoachFormBuilderSelect({
  question,
  options = getEnabledOptions(question),
  multiple = false,
  layout = 'row',
  values,
  onChange,
  disabledOptions = [],
  preselectedOptions = [],
  children,
  optionsChildren,
}: CoachFormBuilderSelectProps) {
  // A missing answer becomes an empty list, and empty strings are dropped so that they don't count
  // as a selection.
  const answer = values?.filter(Boolean) ?? [];
  const {toggleOption, removeOption, setOptions} = useCoachFormBuilderSelectOptions({
    multiple,
    selectedOptions: answer,
    setSelectedOptions: ids => onChange(question.id, ids),
  });
  // Preselected ids are added for display only; the hook above gets the plain answer. Answer [a]
  // with preselected [b] displays a and b. The answer stays in front because the score layout
  // reads just the first id.
  const choice = {options, multiple, toggleOption, selectedOptions: [...answer, ...preselectedOptions]};
  switch (layout) {
    case 'column':
      return (
        <CoachFormBuilderSelectColumn {...choice} optionsChildren={optionsChildren}>
          {children}
        </CoachFormBuilderSelectColumn>
      );
    case 'score':
      return <CoachFormBuilderSelectScore {...choice} />;
    case 'search':
      return <CoachFormBuilderSelectSearch {...choice} removeOption={removeOption} setOptions={setOptions} />;
    default:
      return <CoachFormBuilderSelectRow {...choice} disabledOptions={disabledOptions} />;
  }
}
