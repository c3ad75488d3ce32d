/*
 * Arranges a card as a row of a start component, a title above a subtitle, and an end component.
 * The texts take the free width, which keeps the end component at the right edge. Parts that fit
 * these slots are attached to `Banner` itself.
 */
import type {ReactNode} from 'react';

import {IconButton} from '../buttons/IconButton';
import {Icon} from '../icons/Icon';
import {XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {Avatar, type AvatarProps} from './Avatar';
import {Card} from './Card';

interface BannerProps {
  title?: string;
  subtitle?: string;
  startComponent?: ReactNode;
  endComponent?: ReactNode;
  onPress?: () => void;
  /** Set it for pressable banners that contain no button. */
  accessibilityRole?: 'button';
}

/** A full-width notice. */
export function Banner({title, subtitle, startComponent, endComponent, onPress, accessibilityRole}: BannerProps) {
  // `Card` spreads its props last, so an undefined `accessibilityRole` passed here replaces the
  // button role it derives from `onPress`. That keeps an `IconButton` in a pressable banner from
  // being nested in another button.
  return (
    <Card
      accessibilityRole={accessibilityRole}
      onPress={onPress}
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      gap="$12"
      width="100%"
      borderRadius={0}
    >
      <XStack flex={1} alignItems="center" gap="$12">
        {startComponent}
        <YStack flex={1} gap="$4">
          <Text variant="subtitle1Bold">{title}</Text>
          <Text variant="caption1" color="$textSecondary">
            {subtitle}
          </Text>
        </YStack>
      </XStack>
      {endComponent}
    </Card>
  );
}

/**
 * `size` follows the spread, so it is fixed.
 */
const BannerAvatar = (props: AvatarProps) => <Avatar {...props} size="md" />;

Banner.Avatar = Object.assign(BannerAvatar, {Badge: Avatar.Badge, Icon: Avatar.Icon});
Banner.Icon = Icon;
Banner.IconButton = IconButton;
