import {lazyComponent} from '@/shared/navigation';

/** Formatted text from the server, as HTML or Markdown. Shows only what is harmless in it. */
export const RichText = lazyComponent(async () => (await import('./RichTextContent')).RichTextContent, {
  placeholder: null,
});
