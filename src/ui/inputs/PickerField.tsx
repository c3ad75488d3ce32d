import {Keyboard, StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';

import {IconButton} from '../buttons/IconButton';
import {Stack} from '../layout/Stack';
import {Input, type InputProps} from './Input';

interface PickerFieldProps extends InputProps {
  onOpen: () => void;
  /** For a value that can be taken back: a cross at the field's end. */
  onClear?: () => void;
  /** What a screen reader calls the cross: "Clear", unless there is a better word. */
  clearLabel?: string;
}

/**
 * An `Input` that opens a picker in place of taking text. To a screen reader it is a button with a value, called by its label
 * or, without one, by the text at its start.
 */
export function PickerField({onOpen, onClear, clearLabel, ...props}: PickerFieldProps) {
  const {value, placeholder, required, isDisabled, flexGrow = 1, width, maxWidth, errorMessage} = props;
  const {startAdornment, label = typeof startAdornment === 'string' ? startAdornment : undefined} = props;
  const {t} = useMobileTranslation();
  const canClear = onClear && !isDisabled;
  const description = [
    props.accessibilityLabel ?? label,
    value || placeholder,
    required && t('error.required'),
    !isDisabled && errorMessage,
  ];
  const open = () => {
    Keyboard.dismiss();
    onOpen();
  };
  return (
    <Stack flexGrow={flexGrow} width={width} maxWidth={maxWidth}>
      <View pointerEvents="none" aria-hidden importantForAccessibility="no-hide-descendants">
        <Input
          endAdornment={canClear && <Stack width={24} />}
          {...props}
          width={undefined}
          maxWidth={undefined}
          isFace
        />
      </View>
      {/* Over the field, not around it: a button may hold no other control. The outline runs around the label, too. */}
      <Stack
        style={StyleSheet.absoluteFill}
        borderRadius="$8"
        outlineOffset={4}
        accessibilityRole="button"
        accessibilityLabel={description.filter(Boolean).join(', ')}
        disabled={isDisabled}
        onPress={open}
      />
      {canClear && (
        <IconButton
          icon="CloseIcon"
          position="absolute"
          right={4}
          // In the middle of the box, below which may stand what is wrong.
          bottom={errorMessage ? 24 : 4}
          aria-label={clearLabel ?? t('common.clear')}
          onPress={onClear}
        />
      )}
    </Stack>
  );
}
