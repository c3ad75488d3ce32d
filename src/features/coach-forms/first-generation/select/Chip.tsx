/*
 * Draws a rounded chip for one option, with an optional checkmark, info button or cross. The press
 * target is a `ChoiceControl` that fills the chip behind its content, and the text and icons
 * ignore pointer events so that presses reach it. The info button is the exception: it takes its
 * own press and opens a dialog with the option's description, leaving the selection alone.
 */
import type {ReactNode} from 'react';

import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyText, useLegacyColors, vexiaLegacyKitTheme} from '@/ui/legacy';

import type {QuestionOption} from '../../model/form.types';

import {ChoiceControl} from './ChoiceControl';
import {CheckmarkIcon, CrossIcon, InfoIcon} from './icons';

/** `checkmark` marks a selected chip, `cross` adds a remove icon. */
type ChipType = 'default' | 'checkmark' | 'cross';

interface ChipStyle {
  isSelected: boolean;
  isDisabled?: boolean;
  /**
   * Also decides the role that screen readers announce: `default` gives a radio button, the other
   * two give a checkbox.
   */
  chipType?: ChipType;
  shadow?: boolean;
  onPress: () => void;
}

interface ChipProps extends ChipStyle {
  content: string;
  children?: ReactNode;
}

/**
 * The visible label is hidden from screen readers because the control already carries it as its
 * accessible label. `children` stay outside that hidden part, so a button passed in remains
 * reachable.
 */
function Chip({
  isSelected,
  isDisabled = false,
  chipType = 'default',
  shadow = false,
  content,
  onPress,
  children,
}: ChipProps) {
  const {vexiaCvi} = useLegacyColors();
  return (
    <XStack
      ai="center"
      gap="$8"
      maxWidth="100%"
      minHeight={44}
      px="$16"
      bg="$white"
      borderRadius={22}
      borderWidth={1}
      borderColor={isSelected ? vexiaCvi.textPrimary : 'transparent'}
      boxShadow={shadow ? vexiaLegacyKitTheme.shadows['1-wide'] : undefined}
      opacity={isDisabled ? 0.6 : 1}
    >
      <ChoiceControl
        multiple={chipType !== 'default'}
        isSelected={isSelected}
        label={content}
        disabled={isDisabled}
        borderRadius={22}
        onPress={onPress}
      />
      <XStack ai="center" gap="$8" fs={1} pointerEvents="none" aria-hidden>
        {chipType === 'checkmark' && isSelected && <CheckmarkIcon />}
        <LegacyText
          fontSize={15}
          numberOfLines={1}
          fs={1}
          color={isSelected ? 'vexiaCvi.textPrimary' : 'text.secondaryText'}
        >
          {content}
        </LegacyText>
      </XStack>
      {children}
      {chipType === 'cross' && (
        <Stack pointerEvents="none">
          <CrossIcon />
        </Stack>
      )}
    </XStack>
  );
}

interface CoachFormBuilderChipProps extends ChipStyle {
  item: QuestionOption;
}

/**
 * The info button appears only for a description that isn't empty. Its accessible name includes
 * the option's label, which tells the info buttons of neighbouring chips apart.
 */
export function CoachFormBuilderChip({item: {label, description}, ...style}: CoachFormBuilderChipProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {showConfirmationDialog} = useConfirmationDialog();
  const showDescription = () =>
    showConfirmationDialog({
      headerText: label,
      bodyText: description ?? undefined,
      confirmButtonText: t('close'),
      canDismiss: false,
      // The dialog only informs, so confirming has nothing to do.
      onConfirm: () => undefined,
    });
  return (
    <Chip {...style} content={label}>
      {Boolean(description) && (
        <Stack {...getAccessibilityProps('button', `${t('info')}: ${label}`)} hitSlop={12} onPress={showDescription}>
          <InfoIcon />
        </Stack>
      )}
    </Chip>
  );
}
