import {memo, type ReactNode} from 'react';
import {StyleSheet, TextInput, type TextInputProps, View} from 'react-native';

import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {fontFaces} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import {spacePresses} from './keyboard';
import {lightImpact} from './lightImpact';
import {RowTitleContext} from './RowTitleContext';

/** What a row with a free answer takes. */
export interface FreeTextProps {
  label?: ReactNode;
  value?: string;
  onChangeText?: (text: string) => void;
  placeholder?: string;
}

export interface ControlLabelProps extends FreeTextProps {
  isSelected?: boolean;
  onPress?: () => void;
  /** A row with a text field below its label, shown while the row is selected. */
  variant?: 'label' | 'input';
  /** Makes the row itself the control, and `children` its picture. Without it `children` is the control, named by the label. */
  role?: 'checkbox' | 'radio';
  children?: ReactNode;
}

/** A selectable row with a control at its end. */
export const ControlLabel = memo(function ControlLabel({
  label,
  isSelected = false,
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
  const asControl = role && {...spacePresses, role, 'aria-checked': isSelected, 'aria-label': name};

  return (
    <XStack
      accessible={Boolean(role)}
      // Where the control stands in the row, the keyboard stops at that alone.
      tabIndex={role ? undefined : -1}
      {...asControl}
      onPress={press}
      alignItems="center"
      justifyContent="space-between"
      minHeight={48}
      px="$16"
      py="$12"
      gap="$8"
      borderWidth={1}
      borderRadius="$12"
      backgroundColor={isSelected ? '$formPrimaryActive' : '$formPrimary'}
      borderColor={isSelected ? '$borderPrimaryActive' : '$borderPrimary'}
    >
      {variant === 'label' ? (
        <Stack flex={1}>
          <Text>{label}</Text>
        </Stack>
      ) : (
        <Stack flex={1} gap="$4">
          {isSelected ? (
            <Text variant="body2" color="$textSecondary">
              {label}
            </Text>
          ) : (
            <Text>{label}</Text>
          )}
          {isSelected && (
            <FreeTextField aria-label={name} value={value} onChangeText={onChangeText} placeholder={placeholder} />
          )}
        </Stack>
      )}
      {role ? (
        <View aria-hidden pointerEvents="none">
          {children}
        </View>
      ) : (
        <RowTitleContext value={name}>{children}</RowTitleContext>
      )}
    </XStack>
  );
});

// In the browser a click in the field would reach the row too, and unselect it.
const keepClicks = {onClick: (event: {stopPropagation: () => void}) => event.stopPropagation()} as TextInputProps;

function FreeTextField(props: TextInputProps) {
  const colors = useColors();
  return (
    <TextInput
      {...keepClicks}
      {...props}
      autoFocus
      placeholderTextColor={colors.textTertiary}
      style={[styles.field, {color: colors.textPrimary}]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    fontFamily: fontFaces.$regular,
    fontSize: 15,
    lineHeight: 19,
    fontWeight: '400',
    letterSpacing: 0,
    padding: 0,
  },
});
