/*
 * Lays out a label and its value on one line with a chevron, and becomes a button that toggles
 * extra content when there is some. Rows can be nested, as the content may itself be a Row.
 */
import {Children, type ReactNode, useState} from 'react';
import {View} from 'react-native';

import {Stack, XStack} from '@/ui';
import {MaterialCommunityIcons} from '@/ui/legacy';
import {Palette} from '@/ui/messenger';
import {getScaledFlexWrap} from '@/ui/text/textScale';

interface RowProps {
  /** The label and the value. */
  children: ReactNode;
  /** Shown below when the row is expanded. */
  content?: ReactNode;
}

export function Row({children, content}: RowProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  // Children.toArray drops null, undefined and booleans, so a caller can pass a condition &&
  // element and get a plain row when it doesn't hold.
  const hasContent = Children.toArray(content).length > 0;
  const isOpen = hasContent && isExpanded;
  // Without content the chevron is still rendered, but transparent, so that values line up across
  // rows.
  const line = (
    <>
      <XStack f={1} miw={0} columnGap="$12" flexWrap={getScaledFlexWrap()} jc="space-between" ai="center">
        {children}
      </XStack>
      <MaterialCommunityIcons
        name={isOpen ? 'chevron-up' : 'chevron-down'}
        color={hasContent ? Palette.greyIcons : 'transparent'}
      />
    </>
  );
  return (
    <View>
      {hasContent ? (
        <XStack
          accessibilityRole="button"
          aria-expanded={isOpen}
          ai="center"
          gap="$4"
          mih={44}
          py="$4"
          onPress={() => setIsExpanded(!isExpanded)}
        >
          {line}
        </XStack>
      ) : (
        <XStack ai="center" gap="$4" mih={44} py="$4">
          {line}
        </XStack>
      )}
      {isOpen && <Stack pl="$16">{content}</Stack>}
    </View>
  );
}
