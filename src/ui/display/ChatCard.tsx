/*
 * Renders one row of a chat list: the avatar, a title with the date, a subtitle with the unread
 * count, and a separator below. It has no state of its own and derives its look from the props,
 * where `isInactive` takes precedence over the highlighted subtitle.
 */
import {memo} from 'react';

import {Separator, Stack, XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {Avatar} from './Avatar';
import {Badge} from './Badge';
import {useFormatRelativeDate} from './useFormatRelativeDate';

interface ChatCardProps {
  avatarURL?: string | null;
  avatarInitials?: string;
  title?: string;
  subtitle?: string;
  /**
   * Without a date, the text beside the title stays empty.
   */
  date?: Date | null;
  /**
   * There is no badge for 0 or less. The row has to check this itself, as `Badge` would draw a dot
   * for 0.
   */
  badgeCount?: number;
  /**
   * Fades the avatar and greys out the texts. The badge keeps its colours, and the row can still
   * be pressed.
   */
  isInactive?: boolean;
  isSubtitleHighlighted?: boolean;
  onPress?: () => void;
}

/**
 * `memo` compares props by identity, so a list that creates a new `onPress` function or `Date`
 * object in each render makes all its rows render again.
 */
export const ChatCard = memo(function ChatCard({
  avatarURL,
  avatarInitials,
  title,
  subtitle,
  date,
  badgeCount = 0,
  isInactive = false,
  isSubtitleHighlighted = false,
  onPress,
}: ChatCardProps) {
  const {formatRelativeDate} = useFormatRelativeDate();
  const subtitleColor = isSubtitleHighlighted ? '$chatHighlight' : '$textSecondary';
  // The separator lies outside the pressable row, so it isn't covered by the pressed background.
  return (
    <>
      <XStack
        accessibilityRole={onPress && 'button'}
        onPress={onPress}
        backgroundColor="$surfaceSecondary"
        pressStyle={{backgroundColor: '$surfaceTertiary'}}
        paddingVertical="$12"
        paddingHorizontal="$16"
      >
        <Stack opacity={isInactive ? 0.4 : 1}>
          <Avatar size="lg" src={avatarURL} initials={avatarInitials} />
        </Stack>
        <YStack flex={1} marginLeft="$12" justifyContent="center">
          <XStack justifyContent="space-between" alignItems="center">
            <Text
              variant="subtitle1Bold"
              numberOfLines={1}
              maxWidth="70%"
              flexShrink={1}
              paddingRight="$4"
              color={isInactive ? '$textTertiary' : '$textPrimary'}
            >
              {title}
            </Text>
            <Text
              variant="subtitle2"
              numberOfLines={1}
              flexShrink={0}
              textAlign="right"
              color={isInactive ? '$textTertiary' : '$textSecondary'}
            >
              {date ? formatRelativeDate(date) : ''}
            </Text>
          </XStack>
          <XStack justifyContent="space-between">
            <Text
              variant="subtitle2"
              numberOfLines={1}
              flex={1}
              paddingRight={5}
              color={isInactive ? '$textTertiary' : subtitleColor}
            >
              {subtitle}
            </Text>
            {badgeCount > 0 && <Badge value={badgeCount} />}
          </XStack>
        </YStack>
      </XStack>
      <Separator marginHorizontal="$16" />
    </>
  );
});
