import {MentionText} from '@/shared/mentions';
import type {TextProps} from '@/ui/text/Text';

import {useOpenMention} from './useOpenMember';

interface GroupPostMentionBodyProps extends Omit<TextProps, 'children'> {
  clientGroupId: string;
  /** The stored markup. */
  value: string;
}

/** For coaches, tapping a mention opens the chat with that member. */
export const GroupPostMentionBody = ({clientGroupId, ...props}: GroupPostMentionBodyProps) => (
  <MentionText {...props} onMentionPress={useOpenMention(clientGroupId)} />
);
