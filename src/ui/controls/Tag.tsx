/*
 * Draws a rounded pill with a text, which acts as a plain button or, once `selected` is given, as
 * a checkbox.
 */
import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';
import {activateOnSpace} from './keyboard';

interface TagProps extends Omit<StackProps, 'children'> {
  text?: string;
  /** With `true` or `false`, the tag is a checkbox; without it, a button. */
  selected?: boolean;
}

/**
 * The remaining props are spread last and so override the defaults, including the role and
 * colours. An undefined `selected` gets the same colours as `false`.
 */
export function Tag({text, selected, ...pill}: TagProps) {
  return (
    <Stack
      {...activateOnSpace}
      role={selected === undefined ? 'button' : 'checkbox'}
      aria-checked={selected}
      hitSlop={{top: 8, bottom: 8, left: 4, right: 4}}
      alignItems="center"
      justifyContent="center"
      px="$12"
      py="$8"
      borderRadius={24}
      backgroundColor={selected ? '$tagSelected' : '$tagPrimary'}
      pressStyle={{backgroundColor: selected ? '$tagSelectedPressed' : '$tagPrimaryPressed'}}
      {...pill}
    >
      <Text variant="subtitle2Bold" color={selected ? '$textInvertPrimary' : '$textPrimary'}>
        {text}
      </Text>
    </Stack>
  );
}
