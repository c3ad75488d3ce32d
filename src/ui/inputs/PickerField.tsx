import {Keyboard, StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';

import {IconButton} from '../buttons/IconButton';
import {Stack} from '../layout/Stack';
import {Input, type InputProps} from './Input';

interface PickerFieldProps extends InputProps {
  onOpen: () => void;
  /** Adds a button that clears the value. */
  onClear?: () => void;
  /** The clear button's accessibility label. Defaults to "Clear". */
  clearLabel?: string;
}

/**
 * An `Input` that opens a picker. Screen readers see a button, labelled with `label` or else the text of
 * `startAdornment`, and the value.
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
          isDisplayOnly
        />
      </View>
      {/* On top of the field, not around it, because buttons can't be nested. */}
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
          // Centred in the field, which may have an error message below it.
          bottom={errorMessage ? 24 : 4}
          aria-label={clearLabel ?? t('common.clear')}
          onPress={onClear}
        />
      )}
    </Stack>
  );
}
