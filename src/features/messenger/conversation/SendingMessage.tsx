/*
 * Shows the outgoing message of the draft below the chat before the server has returned it. The
 * draft is turned into the same shape as a loaded message, with local files as attachments, so
 * that the ordinary bubble can render it. It disappears when the draft no longer has a message
 * being sent.
 */
import {useEffect, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';

import {FileKind} from '@/api/schemaTypes.generated';

import {ChatListItemMessage} from '../bubble/ChatListItemMessage';
import {type ChatMessage, SENDING_ID} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {type OutgoingMessage, useDraft} from '../model/draft';

type Attachment = NonNullable<ChatMessage['attachments']>[number];

const file = {id: SENDING_ID, __typename: 'File'} as const;

function toAttachment({attachment, memoUri}: OutgoingMessage): Attachment | null {
  // A voice memo takes precedence over an attachment. With neither, the message has text alone.
  const uri = memoUri ?? attachment?.uri;
  if (!uri) return null;
  // An attachment that isn't a video counts as an image. The kind decides which one of the three
  // source lists below is filled.
  const kind = memoUri ? FileKind.Audio : attachment?.type === 'video' ? FileKind.Video : FileKind.Image;
  return {
    ...file,
    name: null,
    mimeType: null,
    kind,
    publicPath: uri,
    metadata: null,
    videoSources:
      kind === FileKind.Video
        ? [{...file, posterPublicPath: null, publicPath: uri, mimeType: 'video/mp4', metadata: null}]
        : [],
    audioSources: kind === FileKind.Audio ? [{...file, publicPath: uri, mimeType: 'audio/mp4'}] : [],
    image: kind === FileKind.Image ? [{...file, imagePath: uri, downloadLink: uri}] : [],
  };
}

const toMessage = (sending: OutgoingMessage, isFromCoach: boolean): ChatMessage => {
  const attachment = toAttachment(sending);
  return {
    __typename: 'Message',
    id: SENDING_ID,
    createdAt: new Date().toISOString(),
    isFromCoach,
    body: sending.text,
    readAt: null,
    createdByName: null,
    type: null,
    archivedAt: null,
    reaction: null,
    reactionReadAt: null,
    createdByAvatar: null,
    attachments: attachment ? [attachment] : [],
    linkedObject: null,
  };
};

/** The message being sent, faded until it is delivered. */
export function SendingMessage() {
  const {profileId, isCoach, scrollToNewest} = useConversation();
  const sending = useDraft(profileId, draft => draft.sending);
  // Kept until the draft changes, as toMessage sets createdAt to the current time and would give a
  // new one on every render.
  const message = useMemo(() => sending && toMessage(sending, isCoach), [sending, isCoach]);
  useEffect(() => {
    // Scrolls when sending starts, even if the user was reading older messages, but not when it
    // ends.
    if (sending) scrollToNewest();
  }, [sending, scrollToNewest]);
  if (!message) return null;
  return (
    <View style={styles.pale} pointerEvents="none">
      <ChatListItemMessage message={message} isOwn isLatestMessage />
    </View>
  );
}

const styles = StyleSheet.create({pale: {opacity: 0.5, marginTop: 4}});
