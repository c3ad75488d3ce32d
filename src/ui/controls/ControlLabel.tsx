import {memo, type ReactNode} from 'react';
import {StyleSheet, TextInput, type TextInputProps, View} from 'react-native';

import {baseFieldStyle} from '../inputs/Input';
import {Stack, XStack} from '../layout/Stack';
import {Text, type TextContent} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';
import {Checkbox} from './Checkbox';
import {activateOnSpace} from './keyboard';
import {lightImpact} from './lightImpact';
import {Radio} from './Radio';
import {RowTitleContext} from './RowTitleContext';

export interface FreeTextProps {
  label?: TextContent;
  value?: string;
  onChangeText?: (text: string) => void;
  placeholder?: string;
}

export interface ControlLabelProps extends FreeTextProps {
  isSelected?: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  /** `input` adds a text field below the label while the row is selected. */
  variant?: 'label' | 'input';
  /** Makes the whole row the control. Without it, `children` is the control, labelled by the row. */
  role?: 'checkbox' | 'radio';
  children?: ReactNode;
}

/** Memoized, so selecting one row doesn't re-render the others. */
export const ControlLabel = memo(function ControlLabel({
  label,
  isSelected = false,
  isDisabled = false,
  onPress,
  variant = 'label',
  role,
  value,
  onChangeText,
  placeholder,
  children,
}: ControlLabelProps) {
  const name = typeof label === 'string' ? label : undefined;
  const press = () => {
    onPress?.();
    lightImpact();
  };
  const controlProps = role
    ? {...activateOnSpace, accessible: true, role, 'aria-checked': isSelected, 'aria-label': name}
    : // The control inside the row already takes the keyboard focus.
      ({accessible: false, tabIndex: -1} as const);
  const rowStyle = {
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    px: '$16',
    py: '$12',
    gap: '$8',
    borderWidth: 1,
    borderRadius: '$12',
    backgroundColor: isSelected ? '$formPrimaryActive' : '$formPrimary',
    borderColor: isSelected ? '$borderPrimaryActive' : '$borderPrimary',
  } as const;
  const end = role ? (
    <View aria-hidden pointerEvents="none">
      {role === 'radio' ? <Radio checked={isSelected} /> : <Checkbox colorVariant="black" checkState={isSelected} />}
    </View>
  ) : (
    <RowTitleContext value={name}>{children}</RowTitleContext>
  );

  if (variant === 'label') {
    return (
      <XStack
        {...controlProps}
        {...rowStyle}
        onPress={press}
        disabled={isDisabled}
        opacity={isDisabled ? 0.5 : undefined}
      >
        <Stack flex={1}>
          <Text>{label}</Text>
        </Stack>
        {end}
      </XStack>
    );
  }
  return (
    <XStack {...rowStyle}>
      {/* Behind the text field, not around it: screen readers can't reach elements inside a control. */}
      <Stack {...controlProps} onPress={press} borderRadius="$12" style={StyleSheet.absoluteFill} />
      <Stack flex={1} gap="$4" pointerEvents="box-none">
        <View aria-hidden={Boolean(role)} pointerEvents="none">
          <Text {...(isSelected && ({variant: 'body2', color: '$textSecondary'} as const))}>{label}</Text>
        </View>
        {isSelected && (
          <FreeTextField aria-label={name} value={value} onChangeText={onChangeText} placeholder={placeholder} />
        )}
      </Stack>
      {end}
    </XStack>
  );
});

function FreeTextField(props: TextInputProps) {
  const colors = useColors();
  return (
    <TextInput
      {...props}
      autoFocus
      placeholderTextColor={colors.textTertiary}
      style={[styles.field, {color: colors.textPrimary}]}
    />
  );
}

const styles = StyleSheet.create({
  // The row's border indicates the focus.
  field: {...baseFieldStyle, fontSize: 15, lineHeight: 19, padding: 0},
});
