import {lazyComponent} from '@/shared/navigation';

/** Renders sanitized HTML or Markdown from the server. */
export const RichText = lazyComponent(async () => (await import('./RichTextContent')).RichTextContent, {
  placeholder: null,
});
