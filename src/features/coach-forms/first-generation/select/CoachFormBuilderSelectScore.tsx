/*
 * Draws a scale of numbered squares in centred rows, with texts above and below it. The squares
 * are small enough to be press targets themselves, so they carry the role and checked state
 * directly instead of using a `ChoiceControl`. The highlight and the text above both follow from
 * one chosen option.
 */
import {Square, XStack, YStack} from '@/ui';
import {activateOnSpace} from '@/ui/controls/keyboard';
import {LegacyText, useLegacyColors, vexiaLegacyKitTheme} from '@/ui/legacy';

import type {QuestionOption} from '../../model/form.types';

import {ChoiceGroup} from './ChoiceControl';
import type {SelectLayoutProps} from './CoachFormBuilderSelect';

/**
 * A scale of 11 options gives a row of 7 and a row of 4.
 */
const SQUARES_PER_ROW = 7;

/**
 * Label "1" with description "Low" gives "1-Low". Without a description, the label stands alone,
 * with no dash.
 */
const getOptionText = ({label, description}: QuestionOption) => [label, description].filter(Boolean).join('-');

/** Numbered squares, with the selected option's description above, and the first and last option's below. */
export function CoachFormBuilderSelectScore({options, selectedOptions, multiple, toggleOption}: SelectLayoutProps) {
  const {primary, text} = useLegacyColors();
  // Only the first selected id counts. It is undefined when nothing is selected, and then no
  // square is highlighted.
  const chosen = options.find(({id}) => id === selectedOptions[0]);
  // The last slice may reach past the end of the list, which just makes that row shorter. An empty
  // list gives no rows.
  const rows = Array.from({length: Math.ceil(options.length / SQUARES_PER_ROW)}, (_, row) =>
    options.slice(row * SQUARES_PER_ROW, (row + 1) * SQUARES_PER_ROW),
  );
  // With no options, both ends are undefined and are left out, so the text below is empty.
  const endLabels = [options[0], options.at(-1)].flatMap(option => (option ? [getOptionText(option)] : []));
  return (
    <YStack w="100%" gap="$16" ai="center">
      <LegacyText
        fontSize={vexiaLegacyKitTheme.fontSizes.xl}
        lineHeight={28}
        fontWeight="$semiBold"
        color="black"
        textAlign="center"
        accessibilityLiveRegion="polite"
      >
        {/* Reserves the line's height. */}
        {chosen?.description ?? ' '}
      </LegacyText>
      <ChoiceGroup multiple={multiple} gap="$8">
        {rows.map((row, index) => (
          <XStack key={index} jc="center" gap="$8">
            {row.map(({id, label}) => (
              <Square
                key={id}
                {...activateOnSpace}
                size={42}
                borderRadius="$8"
                bg={id === chosen?.id ? primary[500] : '$white'}
                boxShadow={id === chosen?.id ? undefined : vexiaLegacyKitTheme.shadows['1-wide']}
                role={multiple ? 'checkbox' : 'radio'}
                aria-checked={id === chosen?.id}
                aria-label={label}
                onPress={() => toggleOption(id)}
              >
                <LegacyText fontSize={18} fontWeight="$medium" color={id === chosen?.id ? text.onPrimary : 'black'}>
                  {label}
                </LegacyText>
              </Square>
            ))}
          </XStack>
        ))}
      </ChoiceGroup>
      <LegacyText color="text.secondaryText" textTransform="uppercase" textAlign="center">
        {endLabels.join(' ')}
      </LegacyText>
    </YStack>
  );
}
