import {useMemo} from 'react';

import {Linkify} from '@/shared/text';
import {Text} from '@/ui';
import type {TextProps} from '@/ui/text/Text';

import {type Mention, parseMentions} from './markup';

interface MentionTextProps extends Omit<TextProps, 'children'> {
  /** The stored markup. */
  value: string;
  /** Called for mentions of people with an account. */
  onMentionPress?: (mention: Mention) => void;
  mentionProps?: TextProps;
  /** Prefix for each name. */
  prefix?: string;
}

export function MentionText({value, onMentionPress, mentionProps, prefix = '', ...props}: MentionTextProps) {
  const parts = useMemo(() => parseMentions(value), [value]);
  // Pass on only the text style; the other props apply to the text as a whole.
  const textStyle = {variant: props.variant, color: props.color, textAlign: props.textAlign};
  return (
    <Text {...props}>
      <Linkify>
        {parts.map(({text, mention}, index) =>
          mention ? (
            <Text
              key={index}
              {...textStyle}
              fontWeight="$semiBold"
              {...mentionProps}
              {...(onMentionPress && mention.id && {accessibilityRole: 'link', onPress: () => onMentionPress(mention)})}
            >
              {prefix}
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
