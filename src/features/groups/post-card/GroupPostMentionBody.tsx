import {MentionText} from '@/shared/mentions';
import type {TextProps} from '@/ui/text/Text';

import {useOpenMention} from './useOpenMember';

interface GroupPostMentionBodyProps extends Omit<TextProps, 'children'> {
  clientGroupId: string;
  /** As it is stored. */
  value: string;
}

/** What somebody wrote in a group. A coach's press on a mentioned member opens their conversation. */
export const GroupPostMentionBody = ({clientGroupId, ...props}: GroupPostMentionBodyProps) => (
  <MentionText {...props} onMentionPress={useOpenMention(clientGroupId)} />
);
