/*
 * Draws one entry of the conversation: media, PDFs and text stacked in a bubble inside a hold
 * menu, with the reaction badge over its lower edge. The conversation context and the message
 * together decide whether the user may react. The same `react` callback then serves the hold menu
 * and the badge, where it gets null to remove the reaction. Whether the entry slides in is settled
 * on its first render. A hint about reacting can follow below the latest message.
 */
import {useApolloClient} from '@apollo/client/react';
import {differenceInSeconds} from 'date-fns';
import {memo, type ReactNode, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {MessageType} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {HoldItem, REACTION_LIST} from '@/shared/hold-menu';
import {Stack, Text} from '@/ui';

import {type ChatMessage, type MessageBubbleProps, SENDING_ID} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {getPdfs, hasMedia} from './attachments';
import {ItemRow, SENDER_WIDTH} from './ItemRow';
import {MessageMedia} from './MessageMedia';
import {MessageText} from './MessageText';
import {PdfMessageBox} from './PdfMessageBox';
import {BADGE_SPACE, ReactionBadge} from './ReactionBadge';
import {getReactedAt, hasReactedBefore, reactToMessage} from './reactToMessage';
import {useMessageMenu} from './useMessageMenu';
import {useRemoveHarmfulFile} from './useRemoveHarmfulFile';

export const ChatListItemMessage = memo(function ChatListItemMessage({
  message,
  isOwn,
  isLatestMessage,
  toggleSelected,
}: MessageBubbleProps) {
  const client = useApolloClient();
  const {profileId, isCoach, isReadOnly} = useConversation();
  // Kept in state so that the answer from the first render stands. Recomputed later, it would soon
  // turn false, and swapping `SlideIn` for the bare entry would remount the whole message.
  const [shouldSlideIn] = useState(() => isLatestMessage && isNewMessage(message, isOwn));
  const menu = useMessageMenu({message, isOwn});
  useRemoveHarmfulFile(message, isLatestMessage);

  const {id, reaction} = message;
  const canReact = !isOwn && (isCoach || !isReadOnly);
  const react = (emoji: string | null) => void reactToMessage({client, profileId}, id, emoji);
  // `hasReactedBefore` keeps its value from startup, even after the user's first reaction.
  // `getReactedAt` therefore keeps the hint away from this message, also when the reaction has
  // been removed again.
  const isHintShown = canReact && isLatestMessage && !hasReactedBefore && !reaction && !getReactedAt(id);
  const hasAttachment = hasMedia(message) || getPdfs(message).length > 0;

  const entry = (
    <>
      <ItemRow isOwn={isOwn} message={message} overhang={reaction ? BADGE_SPACE : 0}>
        <View style={hasAttachment ? styles.wide : styles.column}>
          <HoldItem items={menu} onReaction={canReact ? react : undefined}>
            <View style={reaction && styles.withReaction}>
              <MessageContent message={message} isOwn={isOwn} toggleSelected={toggleSelected} />
              {reaction && (
                <ReactionBadge message={message} emoji={reaction} onPress={canReact ? () => react(null) : undefined} />
              )}
            </View>
          </HoldItem>
        </View>
      </ItemRow>
      {isHintShown && <ReactionHint />}
    </>
  );
  return shouldSlideIn ? <SlideIn>{entry}</SlideIn> : entry;
});

/** Own messages animate while sending, not again once delivered. */
function isNewMessage({id, createdAt}: ChatMessage, isOwn: boolean) {
  if (isOwn && id !== SENDING_ID) return false;
  // Seconds are cut to whole numbers: a message 1.9 seconds old gives 1 and still counts as new,
  // one 2 seconds old does not. The absolute value also accepts a timestamp slightly ahead of the
  // device's clock. Without `createdAt` the difference is counted from 1970, so the message is
  // old.
  return Math.abs(differenceInSeconds(Date.now(), createdAt ?? 0)) <= 1;
}

function MessageContent({message, isOwn, toggleSelected}: Omit<MessageBubbleProps, 'isLatestMessage'>) {
  const {id, body, type, isFromCoach} = message;
  // Both conditions must hold before `MessageText` may draw markup. Other messages from the coach
  // show a typed "<b>" as it is.
  const isMarkup = isFromCoach && (type === MessageType.MeasurementReminder || type === MessageType.NewOffer);
  return (
    <>
      {hasMedia(message) && <MessageMedia message={message} isOwn={isOwn} />}
      {getPdfs(message).map(pdf => (
        <View key={pdf.id} style={body ? styles.aboveText : undefined}>
          <PdfMessageBox pdf={pdf} />
        </View>
      ))}
      {Boolean(body) && (
        <Stack
          bg={isOwn ? '$chatBubbleBackground' : '$surfaceTertiary'}
          style={[styles.box, hasMedia(message) && styles.belowMedia]}
          // Tapping shows the time, which needs no tab stop.
          tabIndex={-1}
          onPress={toggleSelected && (() => toggleSelected(id))}
        >
          <MessageText text={body!} mayBeHTML={Boolean(isMarkup)} />
        </Stack>
      )}
    </>
  );
}

/** Below the bubble, so that the sender's avatar stays aligned with it. */
function ReactionHint() {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  const {isCoach} = useConversation();
  // The coach sees no avatars, so a margin of 20 is enough. For clients it is 20 + 40 = 60, to
  // clear the sender's column.
  return (
    <Text variant="caption1" color="$textSecondary" mr="$12" ml={isCoach ? 20 : 20 + SENDER_WIDTH}>
      {`${t('hold_to_react')} ${REACTION_LIST[1]}`}
    </Text>
  );
}

const SLIDE_DISTANCE = 250;

function SlideIn({children}: {children: ReactNode}) {
  const offset = useSharedValue(SLIDE_DISTANCE);
  // Runs after the first render has placed the entry 250 below its position, then moves it up
  // within 300 ms.
  useEffect(() => offset.set(withTiming(0, {duration: 300})), [offset]);
  const style = useAnimatedStyle(() => ({transform: [{translateY: offset.get()}]}));
  return <Animated.View style={style}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  column: {maxWidth: '80%'},
  wide: {width: '80%'},
  box: {paddingHorizontal: 12, paddingVertical: 8, borderRadius: 12},
  belowMedia: {marginTop: 4},
  aboveText: {marginBottom: 4},
  withReaction: {paddingBottom: BADGE_SPACE},
});
