import {cloneElement, type ReactElement, type ReactNode, useMemo} from 'react';

import {Icon, type IconProps} from '../icons/Icon';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import type {ColorToken} from '../theme/tokens';
import {getCachedAssetUri} from './assetCache';
import {Badge, type BadgeProps} from './Badge';
import {Image} from './Image';

export const avatarSizeMap = {
  xxs: {avatarSize: 16, borderRadius: 4, iconSize: 0},
  xs: {avatarSize: 28, borderRadius: 8, iconSize: 16},
  sm: {avatarSize: 32, borderRadius: 8, iconSize: 20},
  md: {avatarSize: 40, borderRadius: 12, iconSize: 24},
  lg: {avatarSize: 48, borderRadius: 12, iconSize: 24},
  xl: {avatarSize: 72, borderRadius: 24, iconSize: 24},
};

export interface AvatarProps {
  src?: string | null;
  /** Shown without a picture and an icon: the first two letters. */
  initials?: string;
  /** Drawn white and in the avatar's size, unless `disableControlledIcon`. */
  icon?: ReactElement<Partial<IconProps>>;
  disableControlledIcon?: boolean;
  size?: keyof typeof avatarSizeMap;
  bg?: ColorToken;
  /** Hangs from the bottom edge. */
  badge?: ReactNode;
}

/** A person, group or item as a rounded square. */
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
      // Shows through while the picture loads, and at its round corners.
      bg={src ? '$surfaceTertiary' : bg}
      alignItems="center"
      justifyContent="center"
    >
      {src ? (
        <AvatarPicture src={src} side={avatarSize} borderRadius={borderRadius} />
      ) : icon ? (
        disableControlledIcon ? (
          icon
        ) : (
          cloneElement(icon, {color: 'white', size: iconSize})
        )
      ) : initials ? (
        <Text
          variant="subtitle2Bold"
          // The smallest avatar has no room for more.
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

function AvatarPicture({src, side, borderRadius}: {src: string; side: number; borderRadius: number}) {
  const {uri} = useMemo(() => getCachedAssetUri(src), [src]);
  return <Image source={uri} recyclingKey={uri} width={side} height={side} borderRadius={borderRadius} />;
}

Avatar.Badge = (props: BadgeProps) => <Badge {...props} edge="rounded" />;
Avatar.Icon = Icon;
