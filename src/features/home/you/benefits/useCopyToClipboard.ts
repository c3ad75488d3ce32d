/*
 * Copies text and reports success for four seconds. The state holds the time of copying rather
 * than a boolean, so copying again restarts the timer; the effect's cleanup also stops it on
 * unmount.
 */
import {setStringAsync} from 'expo-clipboard';
import {useEffect, useState} from 'react';

const COPIED_LABEL_MS = 4000;

/** `isCopied` is true for a few seconds after copying has succeeded. */
export function useCopyToClipboard() {
  const [copiedAt, setCopiedAt] = useState<number>();
  useEffect(() => {
    if (copiedAt === undefined) return undefined;
    const timer = setTimeout(setCopiedAt, COPIED_LABEL_MS, undefined);
    return () => clearTimeout(timer);
  }, [copiedAt]);

  const copy = (text: string) => {
    setStringAsync(text)
      .then(hasSucceeded => hasSucceeded && setCopiedAt(Date.now()))
      .catch((error: unknown) => console.warn(error));
  };
  return {isCopied: copiedAt !== undefined, copy};
}
