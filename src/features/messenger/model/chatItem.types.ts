import type {
  ChatListItem_Message_Fragment,
  ChatListItem_TrackingActivityLog_Fragment,
  ChatListItem_TrackingActivityLogBundle_Fragment,
} from '@/api/operations/messenger/ChatListItem.generated';

export type ChatMessage = ChatListItem_Message_Fragment;
type ChatActivity = ChatListItem_TrackingActivityLog_Fragment;
type ChatActivityBundle = ChatListItem_TrackingActivityLogBundle_Fragment;

/** What is on its way is shown as a message with this id. */
export const SENDING_ID = 'sending';

/** An entry of a conversation. An unchanged one is the same object after every answer. */
export type ChatEvent = ChatMessage | ChatActivity | ChatActivityBundle;

type LinkedLesson = Extract<ChatMessage['linkedObject'], {__typename: 'ClientLesson'}>;
export type LinkedOffer = Extract<ChatMessage['linkedObject'], {__typename: 'WebLink'}>;

export interface MessageItemProps {
  message: ChatMessage;
  /** The viewer's side has written it: it stands on the right. */
  isOwn: boolean;
}

export interface MessageBubbleProps extends MessageItemProps {
  /** The newest entry of the conversation. */
  isLatestMessage: boolean;
  /** Shows when the message was written, or hides it again. The text under a lesson's card has none. */
  toggleSelected?: (messageId: string) => void;
}

export interface LessonLinkItemProps extends MessageItemProps {
  lesson: LinkedLesson;
}

export interface OfferItemProps extends MessageItemProps {
  offer: LinkedOffer;
}

export interface ActivityItemProps {
  activityLog: ChatActivity;
  /** Opens the activities of the day when it was logged. */
  onPress: (event: ChatEvent) => void;
}

export interface ActivityBundleItemProps {
  bundle: ChatActivityBundle;
  onPress: (event: ChatEvent) => void;
}
