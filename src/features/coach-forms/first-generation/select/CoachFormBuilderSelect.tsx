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
  /** In place of all that the question offers. */
  options?: QuestionOption[];
  multiple?: boolean;
  /** Cards below one another, pills in a row, the numbers of a scale, or a long list that opens on a screen of its own. */
  layout?: 'column' | 'row' | 'score' | 'search';
  values: readonly string[] | null | undefined;
  onChange: (questionId: string, values: string[]) => void;
  /** Only pills can be disabled. */
  disabledOptions?: readonly string[];
  /** Look chosen whether they are or not. */
  preselectedOptions?: readonly string[];
  /** Stands inside every chosen card. */
  children?: ReactNode;
  /** In place of `children`, for each card its own. */
  optionsChildren?: readonly ReactNode[];
}

/** What the layouts are given. */
export interface SelectLayoutProps {
  options: QuestionOption[];
  /** In the order in which they were chosen. */
  selectedOptions: string[];
  multiple: boolean;
  toggleOption: (id: string) => void;
}

/** A choice in the onboarding questionnaire. */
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
  const answer = values?.filter(Boolean) ?? [];
  const {toggleOption, removeOption, setOptions} = useCoachFormBuilderSelectOptions({
    multiple,
    selectedOptions: answer,
    setSelectedOptions: ids => onChange(question.id, ids),
  });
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
