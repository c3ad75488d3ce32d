/*
 * Lays the options out as chips that wrap onto new lines. Selected and disabled are looked up
 * separately, so a chip can be both, as with an option that another choice implies. Chips show a
 * checkmark only when several can be chosen.
 */
import {CoachFormBuilderChip} from './Chip';
import {ChoiceGroup} from './ChoiceControl';
import type {SelectLayoutProps} from './CoachFormBuilderSelect';

interface RowProps extends SelectLayoutProps {
  disabledOptions: readonly string[];
}

export const CoachFormBuilderSelectRow = ({
  options,
  selectedOptions,
  disabledOptions,
  multiple,
  toggleOption,
}: RowProps) => (
  <ChoiceGroup multiple={multiple} flexDirection="row" flexWrap="wrap" gap="$12">
    {options.map(option => (
      <CoachFormBuilderChip
        key={option.id}
        shadow
        item={option}
        chipType={multiple ? 'checkmark' : 'default'}
        isSelected={selectedOptions.includes(option.id)}
        isDisabled={disabledOptions.includes(option.id)}
        onPress={() => toggleOption(option.id)}
      />
    ))}
  </ChoiceGroup>
);
