import {StyleSheet} from 'react-native';

import {LottieReaction} from '@/shared/hold-menu';
import {Stack} from '@/ui';

import type {ChatMessage} from '../model/chatItem.types';
import {getReactedAt} from './reactToMessage';

/** How far the badge extends below the message. */
export const BADGE_SPACE = 22;

const RECENT_MS = 5000;
const isRecent = (time: number) => Math.abs(Date.now() - time) < RECENT_MS;

/** The sender of a reaction sees it animated once. The recipient sees it until it is marked as read. */
function shouldAnimate({id, reactionReadAt}: ChatMessage, isOwnReaction: boolean) {
  if (isOwnReaction) return isRecent(getReactedAt(id) ?? 0);
  return !reactionReadAt || isRecent(new Date(reactionReadAt).getTime());
}

interface ReactionBadgeProps {
  message: ChatMessage;
  emoji: string;
  /** Removes the user's own reaction. */
  onPress?: () => void;
}

export const ReactionBadge = ({message, emoji, onPress}: ReactionBadgeProps) => (
  <Stack
    accessibilityRole={onPress && 'button'}
    aria-label={emoji}
    onPress={onPress}
    pressStyle={{opacity: 0.9}}
    style={styles.badge}
  >
    <LottieReaction
      emoji={emoji}
      size={23}
      mass={0.7}
      animationMode={shouldAnimate(message, Boolean(onPress)) ? 'autoPlay' : 'none'}
    />
  </Stack>
);

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: 1,
    bottom: 0,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: 'white',
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.16)',
  },
});
