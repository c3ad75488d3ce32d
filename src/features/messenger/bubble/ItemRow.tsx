import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Avatar, getInitialsFromName} from '@/ui';

import type {ChatMessage} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';

/** Width of the avatar and its margin. */
export const SENDER_WIDTH = 40;

interface ItemRowProps {
  isOwn: boolean;
  /** Shows the sender's avatar to clients, for messages from the coach. */
  message?: ChatMessage;
  /** How far a reaction extends below the message. Keeps the avatar aligned with the message. */
  overhang?: number;
  children: ReactNode;
}

/** Aligns the user's own messages right and all others left. */
export function ItemRow({isOwn, message, overhang, children}: ItemRowProps) {
  const {isCoach} = useConversation();
  return (
    <View style={[styles.row, isOwn && styles.own]}>
      {message && !isOwn && !isCoach && (
        <View style={[styles.sender, {marginBottom: overhang}]}>
          <SenderAvatar message={message} />
        </View>
      )}
      {children}
    </View>
  );
}

/** The team member who wrote the message, or else the coach. */
function SenderAvatar({message: {createdByAvatar, createdByName}}: {message: ChatMessage}) {
  const {otherPerson} = useConversation();
  if (!createdByAvatar && !createdByName) return <Avatar size="xs" src={otherPerson.avatarPath} />;
  return (
    <Avatar
      size="xs"
      src={createdByAvatar?.thumbnailPath}
      initials={createdByName ? getInitialsFromName(createdByName) : undefined}
    />
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'flex-end', marginHorizontal: 12},
  own: {flexDirection: 'row-reverse'},
  sender: {width: SENDER_WIDTH},
});
