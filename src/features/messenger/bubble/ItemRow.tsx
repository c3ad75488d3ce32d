import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Avatar, getInitialsFromName} from '@/ui';

import type {ChatMessage} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';

/** What the picture takes from the row, with the space beside it. */
export const SENDER_WIDTH = 40;

interface ItemRowProps {
  isOwn: boolean;
  /** Whose picture stands beside it, where the client sees something from the coach's side. */
  message?: ChatMessage;
  /** How far below the entry something of it hangs: the picture stays level with the entry. */
  hanging?: number;
  children: ReactNode;
}

/** The viewer's own entries stand on the right, the other side's on the left. */
export function ItemRow({isOwn, message, hanging, children}: ItemRowProps) {
  const {isCoach} = useConversation();
  return (
    <View style={[styles.row, isOwn && styles.own]}>
      {message && !isOwn && !isCoach && (
        <View style={[styles.sender, {marginBottom: hanging}]}>
          <SenderAvatar message={message} />
        </View>
      )}
      {children}
    </View>
  );
}

/** One of the coach's staff, or else the coach. */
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
