import type {ReactNode} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Button, Text, XStack, YStack} from '@/ui';

interface NoteConflictProps {
  /** The user's unsaved text. */
  mine: string;
  /** The text that someone else has saved in the meantime. */
  theirs: string;
  onChoose: (text: string) => void;
  /** Replaces `theirs` if it isn't plain text. */
  children?: ReactNode;
}

/** Lets the user choose between their text and someone else's, or keep both. Displayed below the note's field. */
export function NoteConflict({mine, theirs, onChoose, children}: NoteConflictProps) {
  const {t} = useMobileTranslation({keyPrefix: 'changed_note'});
  return (
    <YStack mt="$8" p="$16" gap="$12" br="$16" bg="$surfaceSecondary" accessibilityLiveRegion="polite">
      <Text variant="subtitle2" color="$textSecondary">
        {t('title')}
      </Text>
      {children ?? <Text selectable>{theirs}</Text>}
      <XStack gap="$8" flexWrap="wrap">
        <Button size="md" text={t('keep_both')} onPress={() => onChoose(`${theirs}\n\n${mine}`)} />
        <Button size="md" colorVariant="secondary" text={t('keep_mine')} onPress={() => onChoose(mine)} />
        <Button size="md" colorVariant="secondary" text={t('keep_theirs')} onPress={() => onChoose(theirs)} />
      </XStack>
    </YStack>
  );
}
