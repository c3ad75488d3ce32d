import {useEffect, useState} from 'react';

import {Text} from '@/ui';

import type {RichTextContentProps} from './RichTextContent';

let RichTextContent: typeof import('./RichTextContent').RichTextContent | undefined;

const wordsOf = (markup: string) => markup.replace(/<(script|style)\b.*?(<\/\1>|$)/gis, '').replace(/<[^>]*>/g, '');

/**
 * Formatted text from the server, as HTML or Markdown. Shows only what is harmless in it. The readers of both load with
 * the first such text; where they can't, the words stand alone.
 */
export function RichText(props: RichTextContentProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(RichTextContent ? 'loaded' : 'loading');
  useEffect(() => {
    if (RichTextContent) return;
    import('./RichTextContent').then(
      module => {
        RichTextContent = module.RichTextContent;
        setState('loaded');
      },
      () => setState('failed'),
    );
  }, []);
  if (RichTextContent) return <RichTextContent {...props} />;
  return state === 'failed' ? <Text>{wordsOf(props.text)}</Text> : null;
}
