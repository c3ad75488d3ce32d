import {setStringAsync} from 'expo-clipboard';
import {useEffect, useState} from 'react';

const SAID_FOR_MS = 4000;

/** Copies a text. `isCopied` says so for a moment, and only when it is true. */
export function useCopy() {
  const [copiedAt, setCopiedAt] = useState<number>();
  useEffect(() => {
    if (copiedAt === undefined) return undefined;
    const timer = setTimeout(setCopiedAt, SAID_FOR_MS, undefined);
    return () => clearTimeout(timer);
  }, [copiedAt]);

  const copy = (text: string) => {
    setStringAsync(text)
      .then(isDone => isDone && setCopiedAt(Date.now()))
      .catch((error: unknown) => console.warn(error));
  };
  return {isCopied: copiedAt !== undefined, copy};
}
