import type {ReactNode} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Button, Text, XStack, YStack} from '@/ui';

interface ChangedNoteProps {
  /** What is typed here. */
  mine: string;
  /** What somebody else has written meanwhile. */
  theirs: string;
  onChoose: (text: string) => void;
  /** Shows `theirs`, where it isn't plain text. */
  children?: ReactNode;
}

/** Below a note's field: somebody has changed the note since one began to type. Nobody's words go unless one says so. */
export function NoteConflict({mine, theirs, onChoose, children}: ChangedNoteProps) {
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
