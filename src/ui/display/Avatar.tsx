/*
 * Draws a rounded square with one kind of content: the image if there is a `src`, otherwise the
 * icon, the initials or nothing. The size name selects the side, corner radius and icon size
 * together. Images first pass through the asset URL table, so a newly signed URL doesn't replace a
 * picture that is already shown.
 */
import {cloneElement, type ReactElement, type ReactNode, useMemo} from 'react';

import {Icon, type IconProps} from '../icons/Icon';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import type {ColorToken} from '../theme/tokens';
import {getCachedAssetUri} from './assetCache';
import {Badge, type BadgeProps} from './Badge';
import {Image} from './Image';

/**
 * With `xxs`, a controlled icon is passed size 0. Only an icon with `disableControlledIcon` keeps
 * its own size there.
 */
export const avatarSizeMap = {
  xxs: {avatarSize: 16, borderRadius: 4, iconSize: 0},
  xs: {avatarSize: 28, borderRadius: 8, iconSize: 16},
  sm: {avatarSize: 32, borderRadius: 8, iconSize: 20},
  md: {avatarSize: 40, borderRadius: 12, iconSize: 24},
  lg: {avatarSize: 48, borderRadius: 12, iconSize: 24},
  xl: {avatarSize: 72, borderRadius: 24, iconSize: 24},
};

export interface AvatarProps {
  /**
   * An empty string counts as no image, just like null, and lets the icon or the initials through.
   */
  src?: string | null;
  /** Displayed without an image and an icon. Only the first two letters are used. */
  initials?: string;
  /** White and sized to the avatar, unless `disableControlledIcon` is set. */
  icon?: ReactElement<Partial<IconProps>>;
  disableControlledIcon?: boolean;
  size?: keyof typeof avatarSizeMap;
  /**
   * Has no effect while there is a `src`.
   */
  bg?: ColorToken;
  /** Overlaps the bottom edge. */
  badge?: ReactNode;
}

export function Avatar({
  src,
  initials,
  icon,
  disableControlledIcon,
  size = 'md',
  bg = '$surfaceInvert',
  badge,
}: AvatarProps) {
  const {avatarSize, borderRadius, iconSize} = avatarSizeMap[size];
  return (
    <Stack
      width={avatarSize}
      height={avatarSize}
      borderRadius={borderRadius}
      // Visible while the image loads.
      bg={src ? '$surfaceTertiary' : bg}
      alignItems="center"
      justifyContent="center"
    >
      {src ? (
        <AvatarImage src={src} side={avatarSize} borderRadius={borderRadius} />
      ) : icon ? (
        disableControlledIcon ? (
          icon
        ) : (
          cloneElement(icon, {color: 'white', size: iconSize})
        )
      ) : initials ? (
        <Text
          variant="subtitle2Bold"
          // The smallest avatar needs a smaller font.
          fontSize={size === 'xxs' ? '$9' : undefined}
          color="$textInvertPrimary"
          numberOfLines={1}
          maxFontSizeMultiplier={1}
        >
          {initials.slice(0, 2)}
        </Text>
      ) : null}
      {badge ? (
        <XStack position="absolute" bottom={-8} width={avatarSize} justifyContent="center" zIndex={1}>
          {badge}
        </XStack>
      ) : null}
    </Stack>
  );
}

function AvatarImage({src, side, borderRadius}: {src: string; side: number; borderRadius: number}) {
  // The lookup parses the URL and may record it as the asset's first one, so it runs again only
  // when `src` changes.
  const {uri} = useMemo(() => getCachedAssetUri(src), [src]);
  // The recycling key is the URL from the table, not `src`: a reused list row drops its old
  // picture for another asset, but not for a new signature of the same one.
  return <Image source={uri} recyclingKey={uri} width={side} height={side} borderRadius={borderRadius} />;
}

// `edge` follows the spread, so callers can't change it.
Avatar.Badge = (props: BadgeProps) => <Badge {...props} edge="rounded" />;
Avatar.Icon = Icon;
