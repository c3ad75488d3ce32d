import {StyleSheet} from 'react-native';

import {LottieReaction} from '@/shared/hold-menu';
import {Stack} from '@/ui';

import type {ChatMessage} from '../model/chatItem.types';
import {getReactedAt} from './reactToMessage';

/** How far it hangs below its message. */
export const BADGE_SPACE = 22;

const NEW_MS = 5000;
const isNew = (time: number) => Math.abs(Date.now() - time) < NEW_MS;

/** It plays for whoever has just given it, and for whom it is given until they have seen it. */
function isToPlay({id, reactionReadAt}: ChatMessage, isGiver: boolean) {
  if (isGiver) return isNew(getReactedAt(id) ?? 0);
  return !reactionReadAt || isNew(new Date(reactionReadAt).getTime());
}

interface ReactionBadgeProps {
  message: ChatMessage;
  emoji: string;
  /** For whoever has given it: takes it back. */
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
      animationMode={isToPlay(message, Boolean(onPress)) ? 'autoPlay' : 'none'}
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
