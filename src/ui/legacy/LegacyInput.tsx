/*
 * Text field of the legacy kit: a bordered row with the input and an optional element at its end.
 * The row draws the focus, so the component tracks it in state and passes it to `getBoxStyle`
 * together with the disabled and invalid flags.
 */
import {type ReactNode, type Ref, useState} from 'react';
import {StyleSheet, TextInput, type TextInputProps} from 'react-native';

import {useIsFieldLocked} from '../inputs/FieldLock';
import {autoGrowStyle, getBoxStyle} from '../inputs/Input';
import {Stack, type StackProps} from '../layout/Stack';
import {useLegacyColors} from './VexiaLegacyKitProvider';

export interface LegacyInputProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  isInvalid?: boolean;
  isDisabled?: boolean;
  endElement?: ReactNode;
  /** Props of the field's container. */
  _box?: StackProps;
}

/** For a field inside a button that opens a picker: browsers only allow disabled fields there. */
const disabledProps = {disabled: true} as TextInputProps;

/**
 * `isDisabled` greys the text and, unless `editable` is passed, also blocks typing.
 * `editable={false}` alone blocks typing but keeps the normal text colour, as does a lock.
 */
export function LegacyInput({
  isInvalid = false,
  isDisabled = false,
  editable = !isDisabled,
  endElement,
  _box,
  onFocus,
  onBlur,
  ...props
}: LegacyInputProps) {
  const colors = useLegacyColors();
  const isLocked = useIsFieldLocked();
  const [isFocused, setIsFocused] = useState(false);
  const boxStyle = getBoxStyle(isDisabled, isInvalid, isFocused);
  // `_box` overrides the box style, except for the border colour of an invalid or focused field,
  // which must stay visible.
  return (
    <Stack
      flexDirection="row"
      alignItems="center"
      minHeight={48}
      borderRadius="$16"
      borderWidth={1}
      {...boxStyle}
      {..._box}
      borderColor={isInvalid || isFocused ? boxStyle.borderColor : (_box?.borderColor ?? boxStyle.borderColor)}
    >
      <TextInput
        returnKeyType="done"
        placeholderTextColor={colors.text.secondaryText}
        editable={editable && !isLocked}
        aria-invalid={isInvalid}
        {...props}
        {...(!editable && props.tabIndex === -1 && disabledProps)}
        onFocus={event => {
          // `onFocus` and `onBlur` are taken out of the props, so the caller's handlers have to be
          // called here.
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

/**
 * `minWidth: 0` lets the input shrink below its default width in browsers, which leaves room for
 * `endElement`.
 */
const styles = StyleSheet.create({
  field: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingHorizontal: 16,
    paddingVertical: 10,
    fontFamily: 'Inter-Regular',
    fontSize: 16,
    // The container shows the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
