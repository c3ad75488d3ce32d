/*
 * Shows a PDF as a pressable row with its name and opens its URL on press, through
 * `openWithErrorToast`. An empty name falls back to the translated label, just as a missing one
 * does.
 */
import {useMessengerTranslation} from '@/i18n';
import {openLink, openWithErrorToast} from '@/shared/links';
import {Icon, Square, Text, XStack, YStack} from '@/ui';

import {useConversation} from '../model/ConversationContext';
import type {Attachment} from './attachments';

export function PdfMessageBox({pdf: {name, publicPath}}: {pdf: Attachment}) {
  const {t} = useMessengerTranslation();
  // The viewer's role sets both the background and its pressed shade, so the two must be changed
  // together.
  const {isCoach} = useConversation();
  // Without a URL there is nothing to open, so the row is left out.
  if (!publicPath) return null;
  return (
    <XStack
      accessibilityRole="button"
      ai="center"
      gap="$12"
      mih={60}
      py="$8"
      pl="$12"
      pr="$8"
      br="$12"
      bg={isCoach ? '$chatBubbleBackground' : '$surfaceTertiary'}
      pressStyle={{backgroundColor: isCoach ? '$chatBubbleBackgroundPressed' : '$surfaceTertiaryPressed'}}
      onPress={() => openWithErrorToast(openLink(publicPath))}
    >
      <Square size={32} br="$8" bg="$white">
        <Icon name="FilesIcon" size="$20" color="$textSecondary" />
      </Square>
      <YStack f={1}>
        <Text variant="subtitle1Bold" numberOfLines={1}>
          {name || t('pdf_attachment')}
        </Text>
        <Text variant="caption1">{t('file')}</Text>
      </YStack>
      <Icon name="ChevronRightIcon" size="$20" />
    </XStack>
  );
}
