/*
 * Stacks the options as cards, each with a label, an optional description and, once selected,
 * extra content such as a field. The list pairs each option with its content and passes presses on
 * to `toggleOption`, while the card handles the drawing and layering.
 */
import type {ReactNode} from 'react';

import {Stack, YStack} from '@/ui';
import {LegacyText, useLegacyColors, vexiaLegacyKitTheme} from '@/ui/legacy';

import type {QuestionOption} from '../../model/form.types';

import {ChoiceControl, ChoiceGroup} from './ChoiceControl';
import type {CoachFormBuilderSelectProps, SelectLayoutProps} from './CoachFormBuilderSelect';

type ColumnProps = SelectLayoutProps & Pick<CoachFormBuilderSelectProps, 'children' | 'optionsChildren'>;

/**
 * `optionsChildren` is matched by position, so it must have the same order as `options`. A null or
 * missing entry falls back to the shared `children`: with [x, null], the first card shows x and
 * the second shows `children`.
 */
export const CoachFormBuilderSelectColumn = ({
  options,
  selectedOptions,
  multiple,
  toggleOption,
  children,
  optionsChildren,
}: ColumnProps) => (
  <ChoiceGroup multiple={multiple} gap="$12">
    {options.map((option, index) => (
      <OptionCard
        key={option.id}
        option={option}
        multiple={multiple}
        isSelected={selectedOptions.includes(option.id)}
        onPress={() => toggleOption(option.id)}
      >
        {optionsChildren?.[index] ?? children}
      </OptionCard>
    ))}
  </ChoiceGroup>
);

interface OptionCardProps {
  option: QuestionOption;
  multiple: boolean;
  isSelected: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The control comes first and so lies behind the content. Texts use `none` to let presses fall
 * through to it, while the wrappers with `box-none` do the same for their empty space but keep the
 * fields inside `children` usable. Unselected cards don't mount `children`, so state held in there
 * is lost when the option is deselected.
 */
function OptionCard({option: {label, description}, multiple, isSelected, onPress, children}: OptionCardProps) {
  const {vexiaCvi} = useLegacyColors();
  return (
    <Stack
      bg="$white"
      borderRadius="$12"
      borderWidth={1}
      borderColor={isSelected ? vexiaCvi.textPrimary : 'transparent'}
      boxShadow={vexiaLegacyKitTheme.shadows['1-wide']}
    >
      <ChoiceControl
        multiple={multiple}
        isSelected={isSelected}
        label={label}
        borderRadius="$12"
        pressStyle={{backgroundColor: '$surfaceSecondary'}}
        onPress={onPress}
      />
      <YStack p="$16" gap="$4" pointerEvents="box-none">
        <Stack pointerEvents="none" aria-hidden>
          <LegacyText
            fontSize={16}
            lineHeight={22}
            fontWeight="$medium"
            color={isSelected ? 'vexiaCvi.textPrimary' : 'text.secondaryText'}
          >
            {label}
          </LegacyText>
        </Stack>
        {Boolean(description) && (
          <Stack pointerEvents="none">
            <LegacyText color="text.secondaryText">{description}</LegacyText>
          </Stack>
        )}
        {isSelected && Boolean(children) && (
          <Stack mt="$8" pointerEvents="box-none">
            {children}
          </Stack>
        )}
      </YStack>
    </Stack>
  );
}
