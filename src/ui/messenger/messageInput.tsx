import type {ReactNode, Ref} from 'react';
import {StyleSheet, TextInput, type TextInputProps, View} from 'react-native';

import {IS_ANDROID} from '@/platform/target';
import {WINDOW_HEIGHT} from '@/platform/windowSize';

import {type FieldPart, getFieldContent} from '../inputs/getFieldContent';
import {autoGrowStyle, baseFieldStyle} from '../inputs/Input';
import {useColors, useTheme} from '../theme/VexiaThemeProvider';
import {Colors, Palette, Spacing} from './tokens';
import {B1Style} from './typography';

/** Height of a single-line field. */
export const textInputHeight = 39;

/** Shared by the message and comment inputs. */
export const inputStyles = StyleSheet.create({
  textInput: {
    ...baseFieldStyle,
    ...B1Style,
    ...autoGrowStyle,
    flex: 1,
    minWidth: 0,
    minHeight: textInputHeight,
    maxHeight: WINDOW_HEIGHT / 4,
    marginHorizontal: Spacing.xxSmall,
    paddingHorizontal: Spacing.small,
    paddingTop: Spacing.xSmall,
    paddingBottom: Spacing.xSmall,
    borderRadius: 20,
    backgroundColor: Colors.Input.bgGrey,
    fontSize: 14,
    lineHeight: 20,
  },
  inputs: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    padding: Spacing.xSmall,
    zIndex: 1,
    backgroundColor: Palette.white,
  },
});

interface MessageInputProps extends TextInputProps {
  ref?: Ref<TextInput>;
  /** The value split into parts, to highlight some of them. Browsers ignore the highlighting. */
  parts?: readonly FieldPart[];
}

/** Grows with its text, up to a quarter of the window height. The return key inserts a new line. */
export function MessageInput({style, value, parts, ...props}: MessageInputProps) {
  const {color, radius} = useTheme();
  const colors = useColors();
  return (
    <TextInput
      {...props}
      {...getFieldContent(value, parts, colors)}
      multiline
      placeholderTextColor={color.textTertiary.val}
      style={[
        inputStyles.textInput,
        {color: color.textPrimary.val, backgroundColor: color.surfaceTertiary.val, borderRadius: radius[12].val},
        style,
      ]}
    />
  );
}

interface ButtonsWrapperProps {
  children: ReactNode;
  flexDirection?: 'row' | 'column';
  marginHorizontal?: number;
}

/** Aligns buttons with the last line of the field. */
export const ButtonsWrapper = ({children, flexDirection = 'row', marginHorizontal = 8}: ButtonsWrapperProps) => (
  <View style={[styles.buttons, {flexDirection, marginHorizontal}]}>{children}</View>
);

const styles = StyleSheet.create({
  buttons: {
    height: textInputHeight + (IS_ANDROID ? 4 : 0),
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
  },
});
