import {useMemo} from 'react';

import {Linkify} from '@/shared/text';
import {Text} from '@/ui';
import type {TextProps} from '@/ui/text/Text';

import {type Mention, parseMentions} from './markup';

interface MentionTextProps extends Omit<TextProps, 'children'> {
  /** The text as it is stored. */
  value: string;
  /** Of somebody who has an account. */
  onMentionPress?: (mention: Mention) => void;
  /** What differs in a mention's look. */
  mentionProps?: TextProps;
  /** Before each name. */
  sign?: string;
}

/** A text that people wrote: its mentions as names, its addresses as links. */
export function MentionText({value, onMentionPress, mentionProps, sign = '', ...props}: MentionTextProps) {
  const parts = useMemo(() => parseMentions(value), [value]);
  // The look alone: what else the text can do, it does as a whole.
  const look = {variant: props.variant, color: props.color, textAlign: props.textAlign};
  return (
    <Text {...props}>
      <Linkify>
        {parts.map(({text, mention}, index) =>
          mention ? (
            <Text
              key={index}
              {...look}
              fontWeight="$semiBold"
              {...mentionProps}
              {...(onMentionPress && mention.id && {accessibilityRole: 'link', onPress: () => onMentionPress(mention)})}
            >
              {sign}
              {text}
            </Text>
          ) : (
            text
          ),
        )}
      </Linkify>
    </Text>
  );
}
