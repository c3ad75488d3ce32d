import {type ReactNode, useEffect, useRef, useState} from 'react';
import {ActivityIndicator} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {Input, Text, XStack, YStack} from '@/ui';
import type {InputProps} from '@/ui/inputs/Input';
import {LegacyInput, LegacyText} from '@/ui/legacy';

import {NoteConflict} from './NoteConflict';

/** From the last change to its save. */
const SAVED_AFTER_MS = 1000;

interface InputAutoSaveProps extends Omit<InputProps, 'value' | 'labelAddon'> {
  /** Called with the newest text when the typing has paused, also if the field has gone by then. */
  onSave: (text: string) => void;
  /** Shown until something is typed: news of it may come later. From then on the field keeps its text. */
  defaultText?: string | null;
  /** How the caller's last save went. */
  loading?: boolean;
  hasSaved?: boolean;
  error?: unknown;
  /** Before "Saved". */
  savedMark?: ReactNode;
  /** What somebody else has made of the text meanwhile: the user chooses, and `onChoose` is told what holds from now on. */
  theirs?: string;
  onChoose?: (text: string) => void;
  /** A note's look in the older player. */
  useOldInput?: boolean;
}

/** A text field that saves itself, and says so beside its label. */
export function InputAutoSave({
  onSave,
  defaultText,
  loading = false,
  hasSaved = false,
  error,
  savedMark,
  theirs,
  onChoose,
  useOldInput = false,
  onChangeText,
  ...field
}: InputAutoSaveProps) {
  const [typed, setTyped] = useState<string>();
  const text = typed ?? defaultText ?? '';
  const [isPending, setIsPending] = useState(false);
  const pending = useRef<{text: string; wait: ReturnType<typeof setTimeout>}>(undefined);
  const stopWaiting = () => {
    clearTimeout(pending.current?.wait);
    pending.current = undefined;
    setIsPending(false);
  };
  const savePending = useLatestCallback(() => {
    if (!pending.current) return;
    const {text: newest} = pending.current;
    stopWaiting();
    onSave(newest);
  });
  // The field goes away, or the phone is locked and its clock stands still: what was typed is saved all the same.
  useEffect(() => savePending, [savePending]);
  useAppStateEffect({onBackground: savePending});

  const change = (next: string) => {
    setTyped(next);
    setIsPending(true);
    clearTimeout(pending.current?.wait);
    pending.current = {text: next, wait: setTimeout(savePending, SAVED_AFTER_MS)};
    onChangeText?.(next);
  };

  const choose = (chosen: string) => {
    stopWaiting();
    setTyped(chosen);
    onChoose?.(chosen);
  };

  const isBusy = loading !== isPending;
  const isSaved = hasSaved && !loading && !isPending && theirs === undefined;
  const status =
    error && !isBusy ? (
      <Failure onRetry={() => onSave(text)} />
    ) : (
      <SaveStatus isBusy={isBusy} isSaved={isSaved} mark={savedMark} />
    );
  const {onFocus, onBlur, testID} = field;
  return (
    <>
      {useOldInput ? (
        <OldNote {...{onFocus, onBlur, testID, status}} value={text} onChangeText={change} />
      ) : (
        <Input {...field} value={text} onChangeText={change} labelAddon={status} />
      )}
      {theirs !== undefined && <NoteConflict mine={text} theirs={theirs} onChoose={choose} />}
    </>
  );
}

function SaveStatus({isBusy, isSaved, mark}: {isBusy: boolean; isSaved: boolean; mark: ReactNode}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  if (isBusy) return <ActivityIndicator size={16} />;
  if (!isSaved) return null;
  return (
    <XStack ai="center" gap="$4">
      {mark}
      <Text variant="caption1" color="$textTertiary" accessibilityLiveRegion="polite">
        {t('saved')}
      </Text>
    </XStack>
  );
}

/** Stays for as long as the text isn't saved: whoever missed the message still sees it. */
function Failure({onRetry}: {onRetry: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <XStack accessibilityRole="button" hitSlop={12} onPress={onRetry}>
      <Text variant="caption1" color="$textError">
        {t('try_again')}
      </Text>
    </XStack>
  );
}

interface OldNoteProps extends Pick<InputProps, 'value' | 'onChangeText' | 'onFocus' | 'onBlur' | 'testID'> {
  status: ReactNode;
}

function OldNote({status, ...field}: OldNoteProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    <YStack>
      <XStack minHeight={25} ai="center" jc="space-between">
        <LegacyText>{t('your_note')}</LegacyText>
        {status}
      </XStack>
      <LegacyInput
        {...field}
        accessibilityLabel={t('your_note')}
        placeholder={t('write_a_note')}
        multiline
        scrollEnabled={false}
      />
    </YStack>
  );
}
