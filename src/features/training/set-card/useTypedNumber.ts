import {useCallback, useEffect, useRef, useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {parseNumberInput} from '@/shared/form';

import {setCommitHandler} from './commitTypedValue';
import {isTypedNumber} from './typedNumber';

/**
 * The text of a number field while it is focused. Stored on blur, on unmount, and by `commitTypedValue`. Unchanged or
 * invalid text is ignored.
 */
export function useTypedNumber(valueText: string, setValue: (value: number) => void) {
  const [typedText, setTypedText] = useState<string | null>(null);
  // In a ref, because a tap and the blur that it causes may both come before the next render.
  const typing = useRef<{from: string; text: string} | null>(null);

  const storeIfChanged = useLatestCallback(() => {
    const typed = typing.current;
    if (!typed || typed.text === typed.from) return;
    typed.from = typed.text;
    const value = parseNumberInput(typed.text);
    if (value !== undefined && !Number.isNaN(value)) setValue(value);
  });
  const store = useCallback(() => {
    storeIfChanged();
    typing.current = null;
    setTypedText(null);
  }, [storeIfChanged]);
  useEffect(() => store, [store]);
  // The system may kill the app in the background.
  useAppStateEffect({onBackground: storeIfChanged});

  return {
    /** Null while the field isn't focused. */
    typedText,
    start: () => {
      typing.current = {from: valueText, text: valueText};
      setTypedText(valueText);
      setCommitHandler(store);
    },
    type: (text: string) => {
      if (!typing.current || !isTypedNumber(text)) return;
      typing.current.text = text;
      setTypedText(text);
    },
    store,
  };
}
