/*
 * Renders the options as a radio group and derives everything from `value`, holding no selection
 * itself: a press only calls `onValueChange`, and the parent has to pass the new value back. The
 * matching option gets the enlarged icon and supplies the text below the row. When no option
 * matches, a single space takes the text's place, so the card keeps its height. Options without an
 * icon are skipped in the row but still take part in the text lookup.
 */
import type {ReactNode} from 'react';

import {Stack, XStack, YStack} from '@/ui';
import {activateOnSpace, useArrowKeys} from '@/ui/controls/keyboard';
import type {StackProps} from '@/ui/layout/Stack';
import {LegacyText, vexiaLegacyKitTheme} from '@/ui/legacy';

import {RatingCardAnimatedView} from './RatingCardAnimatedView';
import {RatingCardLabel} from './RatingCardLabel';
import type {RatingOption} from './ratingScales';

interface RatingCardProps extends StackProps {
  options: RatingOption[];
  value?: number | null;
  /** Called with null when the selected option is pressed again. */
  onValueChange?: (value: number | null) => void;
  /**
   * Displayed above the icons and also used as the accessible name of the group.
   */
  label?: string;
  isRequired?: boolean;
  isDisabled?: boolean;
  /** Pressing the selected option again reports it instead of clearing it. */
  noDeselect?: boolean;
  /**
   * Removes the text line altogether, including the space it reserves.
   */
  isOptionTextDisabled?: boolean;
  /**
   * Returns the React key of an option. The default is its value, so options that share a value
   * need their own function.
   */
  getKey?: (option: RatingOption) => string;
}

/** A row of icons to choose from, with the selected option's text below. */
export function RatingCard({
  options,
  value,
  onValueChange,
  label,
  isRequired,
  isDisabled = false,
  noDeselect = false,
  isOptionTextDisabled = false,
  getKey = option => String(option.value),
  children,
  ...card
}: RatingCardProps) {
  const arrowKeys = useArrowKeys('radio');
  // With value 3, pressing option 3 reports null, or 3 again with `noDeselect`; pressing option 4
  // reports 4 either way.
  const choose = (option: RatingOption) => onValueChange?.(option.value === value && !noDeselect ? null : option.value);
  return (
    <YStack
      ai="center"
      gap="$24"
      py="$16"
      px="$12"
      borderWidth={1}
      borderColor="$borderSecondary"
      borderRadius="$8"
      {...card}
    >
      {label ? <RatingCardLabel isRequired={isRequired}>{label}</RatingCardLabel> : null}
      <XStack {...arrowKeys} role="radiogroup" aria-label={label} width="100%" jc="space-around">
        {options.map(
          option =>
            option.Icon && (
              <RatingIcon
                key={getKey(option)}
                Icon={option.Icon}
                isSelected={option.value === value}
                disabled={isDisabled}
                aria-label={option.text}
                onPress={() => choose(option)}
              />
            ),
        )}
      </XStack>
      {!isOptionTextDisabled && (
        <LegacyText fontSize={vexiaLegacyKitTheme.fontSizes.xl} lineHeight={28} textAlign="center">
          {options.find(option => option.value === value)?.text ?? ' '}
        </LegacyText>
      )}
      {children}
    </YStack>
  );
}

interface RatingIconProps extends Omit<StackProps, 'children'> {
  Icon: ReactNode;
  isSelected: boolean;
}

/**
 * The remaining props are spread last, so they can replace the role, the hit area and the key
 * handler set here.
 */
const RatingIcon = ({Icon, isSelected, ...pressable}: RatingIconProps) => (
  <Stack {...activateOnSpace} role="radio" aria-checked={isSelected} hitSlop={4} {...pressable}>
    <RatingCardAnimatedView Icon={Icon} scale={isSelected} />
  </Stack>
);
