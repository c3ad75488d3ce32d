import {type ReactNode, useEffect, useRef, useState} from 'react';
import {ActivityIndicator} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {Input, Text, XStack, YStack} from '@/ui';
import type {InputProps} from '@/ui/inputs/Input';
import {LegacyInput, LegacyText} from '@/ui/legacy';

import {NoteConflict} from './NoteConflict';

const SAVE_DELAY_MS = 1000;

interface InputAutoSaveProps extends Omit<InputProps, 'value' | 'labelAddon'> {
  /** Called with the latest text when the user stops typing, leaves the screen or leaves the app. */
  onSave: (text: string) => void;
  /** Displayed until the user types. It may change until then. */
  defaultText?: string | null;
  /** State of the caller's last save. */
  loading?: boolean;
  hasSaved?: boolean;
  error?: unknown;
  /** Displayed before "Saved". */
  savedIcon?: ReactNode;
  /** Someone else's conflicting text. `onChoose` receives the text that the user decides on. */
  theirs?: string;
  onChoose?: (text: string) => void;
  /** For notes in the classic workout player. */
  useOldInput?: boolean;
}

/** A text field that saves automatically and displays the save status next to its label. */
export function InputAutoSave({
  onSave,
  defaultText,
  loading = false,
  hasSaved = false,
  error,
  savedIcon,
  theirs,
  onChoose,
  useOldInput = false,
  onChangeText,
  ...field
}: InputAutoSaveProps) {
  const [typed, setTyped] = useState<string>();
  const text = typed ?? defaultText ?? '';
  const [isPending, setIsPending] = useState(false);
  const pending = useRef<{text: string; timer: ReturnType<typeof setTimeout>}>(undefined);
  const clearPending = () => {
    clearTimeout(pending.current?.timer);
    pending.current = undefined;
    setIsPending(false);
  };
  const savePending = useLatestCallback(() => {
    if (!pending.current) return;
    const {text: newest} = pending.current;
    clearPending();
    onSave(newest);
  });
  // Save before unmounting, and before timers stop in the background.
  useEffect(() => savePending, [savePending]);
  useAppStateEffect({onBackground: savePending});

  const change = (next: string) => {
    setTyped(next);
    setIsPending(true);
    clearTimeout(pending.current?.timer);
    pending.current = {text: next, timer: setTimeout(savePending, SAVE_DELAY_MS)};
    onChangeText?.(next);
  };

  const choose = (chosen: string) => {
    clearPending();
    setTyped(chosen);
    onChoose?.(chosen);
  };

  const isBusy = loading !== isPending;
  const isSaved = hasSaved && !loading && !isPending && theirs === undefined;
  const status =
    error && !isBusy ? (
      <Failure onRetry={() => onSave(text)} />
    ) : (
      <SaveStatus isBusy={isBusy} isSaved={isSaved} mark={savedIcon} />
    );
  const {onFocus, onBlur, testID} = field;
  return (
    <>
      {useOldInput ? (
        <LegacyNote {...{onFocus, onBlur, testID, status}} value={text} onChangeText={change} />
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

/** Stays visible until the text is saved, unlike the error toast. */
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

interface LegacyNoteProps extends Pick<InputProps, 'value' | 'onChangeText' | 'onFocus' | 'onBlur' | 'testID'> {
  status: ReactNode;
}

function LegacyNote({status, ...field}: LegacyNoteProps) {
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
