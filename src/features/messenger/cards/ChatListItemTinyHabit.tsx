/*
 * Shows a habits summary as a card with a fixed title and the message body below it. Side and
 * background both depend on who is looking: a client sees it as their own message, a coach as a
 * received one.
 */
import {memo} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Icon, Square, Text, XStack, YStack} from '@/ui';

import {ItemRow} from '../bubble/ItemRow';
import type {MessageItemProps} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';

/** Always displayed as the client's message, because the server may name the coach as the sender. */
export const ChatListItemTinyHabit = memo(function ChatListItemTinyHabit({message}: MessageItemProps) {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  const {isCoach} = useConversation();
  // `Boolean` keeps an empty body from being rendered as a bare string outside a Text, which React
  // Native does not allow.
  return (
    <ItemRow isOwn={!isCoach}>
      <XStack w="80%" gap="$12" p="$12" br="$12" bg={isCoach ? '$surfaceTertiary' : '$chatBubbleBackground'}>
        <Square size={32} br="$8" bg="$surfacePrimary">
          <Icon name="FitnessWorkoutIcon" size="$20" color="$textSecondary" />
        </Square>
        <YStack f={1} jc="space-evenly">
          <Text variant="subtitle1Bold">{t('habits_summary')}</Text>
          {Boolean(message.body) && <Text variant="caption1">{message.body}</Text>}
        </YStack>
      </XStack>
    </ItemRow>
  );
});
