import {useCallback, useEffect, useRef, useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {parseNumberInput} from '@/shared/form';

import {onFinishTyping} from './commitTypedValue';
import {isTypedNumber} from './typedNumber';

/**
 * What is typed in a number field, from its focus until it is stored: when the field loses the keyboard, when it goes, or when
 * something else is pressed. A text that was not touched, or holds no number, leaves the value alone.
 */
export function useTypedNumber(valueText: string, setValue: (value: number) => void) {
  const [typedText, setTypedText] = useState<string | null>(null);
  // Beside the state: a press and the blur that it causes may both come before the next render.
  const typing = useRef<{from: string; text: string} | null>(null);

  const storeSoFar = useLatestCallback(() => {
    const typed = typing.current;
    if (!typed || typed.text === typed.from) return;
    typed.from = typed.text;
    const value = parseNumberInput(typed.text);
    if (value !== undefined && !Number.isNaN(value)) setValue(value);
  });
  const store = useCallback(() => {
    storeSoFar();
    typing.current = null;
    setTypedText(null);
  }, [storeSoFar]);
  useEffect(() => store, [store]);
  // The phone may end an app that nobody looks at.
  useAppStateEffect({onBackground: storeSoFar});

  return {
    /** Null while the field doesn't have the keyboard. */
    typedText,
    start: () => {
      typing.current = {from: valueText, text: valueText};
      setTypedText(valueText);
      onFinishTyping(store);
    },
    type: (text: string) => {
      if (!typing.current || !isTypedNumber(text)) return;
      typing.current.text = text;
      setTypedText(text);
    },
    store,
  };
}
