/*
 * Renders a pressable row with an icon in a circle, a label and a chevron, exposed to assistive
 * technology as one link named by the label.
 */
import {transparentize} from 'color2k';
import {type ComponentType, memo} from 'react';

import {Circle, Icon, useTheme, XStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {LegacyText} from '@/ui/legacy';

import {rem} from './rem';

interface LinkCardProps {
  icon: ComponentType<{color?: string; size?: number}>;
  label: string;
  onPress: () => void;
  /**
   * Applied after the card's own props, so it can override them, even `onPress`.
   */
  _boxProps?: StackProps;
}

/**
 * `memo` compares props shallowly, so the card skips rendering only if the caller keeps `onPress`
 * and `_boxProps` stable.
 */
export const LinkCard = memo(function LinkCard({icon: LinkIcon, label, onPress, _boxProps}: LinkCardProps) {
  // `transparentize` and the icon component take plain colour strings, hence the `.val` of each
  // token. Taking 0.9 off the alpha of an opaque black leaves a shadow of 0.1.
  const {textSecondary, black} = useTheme().color;
  return (
    <XStack
      accessibilityRole="link"
      aria-label={label}
      onPress={onPress}
      hitSlop={20}
      pressStyle={{opacity: 0.7}}
      ai="center"
      jc="space-between"
      gap="$8"
      p="$12"
      br="$8"
      bg="$white"
      boxShadow={`0px 2px 10px ${transparentize(black.val, 0.9)}`}
      {..._boxProps}
    >
      <XStack ai="center" gap="$16" fs={1}>
        <Circle size={rem(52)} bg="$surfaceTertiary">
          <LinkIcon size={rem(28)} color={textSecondary.val} />
        </Circle>
        <LegacyText variant="subtitle1" fs={1}>
          {label}
        </LegacyText>
      </XStack>
      <Icon name="ChevronRightIcon" color="$textSecondary" />
    </XStack>
  );
});
