/*
 * Renders one chat message with its avatar, name and text, and slides it in only if it has just
 * arrived as the last one.
 */
import {transparentize} from 'color2k';
import {memo, useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {FadeInRight} from 'react-native-reanimated';

import {Avatar, Text, XStack, YStack} from '@/ui';

import type {LiveSessionChatMessage} from './chatMessages';

/** Older messages mount again when scrolled into view. Don't animate those. */
const NEW_MS = 1000;

interface MessageProps {
  message: LiveSessionChatMessage;
  isLast: boolean;
}

/**
 * With `memo`, a row renders again only if its message or `isLast` changes. A new message
 * therefore updates the previous last row, not the whole list.
 */
export const LiveSessionScreenLiveChatMessage = memo(function ChatMessage({message, isLast}: MessageProps) {
  // Messages from the history have no `receivedAt`. The default of 0 makes them far older than
  // `NEW_MS`, so they appear without animation.
  const {text, profile, receivedAt = 0} = message;
  // Decided once on mount, so later renders can't change it: a last message received 300 ms ago
  // slides in, one received 5000 ms ago doesn't.
  const [isNew] = useState(() => isLast && Date.now() - receivedAt < NEW_MS);
  return (
    <Animated.View entering={isNew ? FadeInRight.delay(200).duration(250) : undefined}>
      <XStack gap="$8" px="$16" py="$4">
        <Avatar size="sm" bg="$badgeInactive" src={profile.avatar} initials={profile.name.slice(0, 1)} />
        <YStack f={1}>
          <Text variant="subtitle2Bold" color="$textInvertPrimary" style={styles.legible}>
            {profile.name}
          </Text>
          <Text variant="body2" color="$textInvertPrimary" style={styles.legible}>
            {text}
          </Text>
        </YStack>
      </XStack>
    </Animated.View>
  );
});

// The upper messages have no dark background.
const styles = StyleSheet.create({
  legible: {
    textShadowColor: transparentize('black', 0.3),
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 3,
  },
});
