/*
 * Renders a lesson's rich text, with images limited to the page size and embedded pages in a 16:9
 * frame that can be loaded again after a failure.
 */
import {memo, useState} from 'react';

import {WebFrame} from '@/platform/webFrame';
import {RetryAlert} from '@/shared/errors';
import {openLink} from '@/shared/links';
import {MediaPreview} from '@/shared/media';
import {RichText} from '@/shared/text';
import {Stack} from '@/ui';

import {MAX_IMAGE_HEIGHT, MEDIA_WIDTH} from './pageSize';

/**
 * Memoized by the message string, so the page can re-render without rendering the same text again.
 */
export const LessonBody = memo(({message}: {message: string}) => (
  <RichText
    text={message}
    hasTitle
    renderImage={src => <LessonImage src={src} />}
    renderFrame={src => <EmbeddedPage src={src} />}
  />
));
LessonBody.displayName = 'LessonBody';

const LessonImage = ({src}: {src: string}) => (
  <Stack alignSelf="center">
    <MediaPreview uri={src} width={MEDIA_WIDTH} maxHeight={MAX_IMAGE_HEIGHT} />
  </Stack>
);

/** Usually a video. Links open outside the frame. */
function EmbeddedPage({src}: {src: string}) {
  // A failure replaces the frame with the alert, which unmounts it. Retrying mounts a new frame
  // that starts loading from scratch.
  const [hasFailed, setHasFailed] = useState(false);
  if (hasFailed) return <RetryAlert onRetry={() => setHasFailed(false)} />;
  return (
    <Stack width="100%" aspectRatio={16 / 9} borderRadius="$16" overflow="hidden" backgroundColor="$surfaceTertiary">
      <WebFrame
        source={{uri: src}}
        onOpenLink={url => void openLink(url).catch(console.warn)}
        onError={() => setHasFailed(true)}
      />
    </Stack>
  );
}
