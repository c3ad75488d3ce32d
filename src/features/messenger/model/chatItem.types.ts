import type {
  ChatListItem_Message_Fragment,
  ChatListItem_TrackingActivityLog_Fragment,
  ChatListItem_TrackingActivityLogBundle_Fragment,
} from '@/api/operations/messenger/ChatListItem.generated';

export type ChatMessage = ChatListItem_Message_Fragment;
type ChatActivity = ChatListItem_TrackingActivityLog_Fragment;
type ChatActivityBundle = ChatListItem_TrackingActivityLogBundle_Fragment;

/** Id of the message being sent. */
export const SENDING_ID = 'sending';

/** Unchanged events keep their identity after a refetch. */
export type ChatEvent = ChatMessage | ChatActivity | ChatActivityBundle;

type LinkedLesson = Extract<ChatMessage['linkedObject'], {__typename: 'ClientLesson'}>;
export type LinkedOffer = Extract<ChatMessage['linkedObject'], {__typename: 'WebLink'}>;

export interface MessageItemProps {
  message: ChatMessage;
  /** Written by the user's side. Displayed on the right. */
  isOwn: boolean;
}

export interface MessageBubbleProps extends MessageItemProps {
  isLatestMessage: boolean;
  /** Shows or hides the time of the message. Undefined for the text below a lesson. */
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
  /** Opens all activities of that day. */
  onPress: (event: ChatEvent) => void;
}

export interface ActivityBundleItemProps {
  bundle: ChatActivityBundle;
  onPress: (event: ChatEvent) => void;
}
