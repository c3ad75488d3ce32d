import {type ReactNode, type Ref, useState} from 'react';
import {StyleSheet, TextInput, type TextInputProps} from 'react-native';

import {autoGrowStyle, getBoxStyle} from '../inputs/Input';
import {Stack, type StackProps} from '../layout/Stack';
import {useLegacyColors} from './VexiaLegacyKitProvider';

export interface LegacyInputProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  isInvalid?: boolean;
  isDisabled?: boolean;
  /** At the right end of the field. */
  endElement?: ReactNode;
  /** Of the box around the field. */
  _box?: StackProps;
}

/** Nobody can reach the face of a picker. Only so does a browser allow it within the button that opens the picker. */
const outOfReach = {disabled: true} as TextInputProps;

/** The text field of the older screens. */
export function LegacyInput({
  isInvalid = false,
  isDisabled = false,
  endElement,
  _box,
  onFocus,
  onBlur,
  ...props
}: LegacyInputProps) {
  const colors = useLegacyColors();
  const [isFocused, setIsFocused] = useState(false);
  const look = getBoxStyle(isDisabled, isInvalid, isFocused);
  return (
    <Stack
      flexDirection="row"
      alignItems="center"
      minHeight={48}
      borderRadius="$16"
      borderWidth={1}
      {...look}
      {..._box}
      borderColor={isInvalid || isFocused ? look.borderColor : (_box?.borderColor ?? look.borderColor)}
    >
      <TextInput
        returnKeyType="done"
        placeholderTextColor={colors.text.secondaryText}
        editable={!isDisabled}
        aria-invalid={isInvalid}
        {...props}
        {...(props.editable === false && props.tabIndex === -1 && outOfReach)}
        onFocus={event => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        onBlur={event => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={[
          styles.field,
          props.multiline && autoGrowStyle,
          {color: isDisabled ? colors.text.secondaryText : colors.text.primaryText},
        ]}
      />
      {endElement}
    </Stack>
  );
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingHorizontal: 16,
    paddingVertical: 10,
    fontFamily: 'Inter-Regular',
    fontSize: 16,
    // The box shows the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
