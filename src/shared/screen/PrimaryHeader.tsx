import {useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {IconButton, Text, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {useFittedText} from '@/ui/text/useFittedText';

interface PrimaryHeaderProps {
  title?: string;
  /** Shows a close icon, not a back arrow. */
  modalMode?: boolean;
  headerRight?: ReactNode;
}

/** A back button with a large title below. */
export function PrimaryHeader({title, modalMode = false, headerRight}: PrimaryHeaderProps) {
  const navigation = useNavigation();
  const fitted = useFittedText();
  return (
    <YStack px="$16" pb="$8" gap="$4">
      <XStack ai="center" jc="space-between" minHeight={48}>
        {/* Aligns the icon, not its padding, with the title. */}
        <IconButton
          icon={modalMode ? 'CloseIcon' : 'ChevronLeftIcon'}
          ml={-10}
          onPress={() => navigation.goBack()}
          {...getAccessibilityProps('button', 'back')}
        />
        {headerRight}
      </XStack>
      {/* A single word can't wrap, so shrink it to fit. */}
      <Text variant="title1" accessibilityRole="header" {...(!/[ -]/.test(title ?? '') && fitted)}>
        {title}
      </Text>
    </YStack>
  );
}
