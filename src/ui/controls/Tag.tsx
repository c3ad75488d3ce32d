import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';
import {activateOnSpace} from './keyboard';

interface TagProps extends Omit<StackProps, 'children'> {
  text?: string;
  /** A tag that is given it, true or false, can be chosen; one without it is a button. */
  selected?: boolean;
}

/** A pill for a filter or an option that can be chosen. */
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
