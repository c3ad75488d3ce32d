import {memo, useState} from 'react';

import {MediaSelectionMenu, useCamera, useMediaPicker} from '@/shared/media';
import {CenteredActivityIndicator} from '@/shared/screen';

import {openDraft, useDraft} from '../conversation/draft';
import {AttachButton, MemoButton, OptionsWrapper, VideoButton} from './buttons';
import {withMedia} from './outgoing';

export interface AttachmentKinds {
  hasImages: boolean;
  hasAudio: boolean;
  hasVideo: boolean;
}

export type Panel = 'audio' | 'video';

interface ComposerOptionsProps extends AttachmentKinds {
  profileId: string;
  panel: Panel | null;
  togglePanel: (panel: Panel) => void;
  isExpanded: boolean;
  onExpand: () => void;
}

/** Photos, videos and recordings: what this client's chat allows. */
export const ComposerOptions = memo(function ComposerOptions({
  profileId,
  hasImages,
  hasAudio,
  hasVideo,
  panel,
  togglePanel,
  isExpanded,
  onExpand,
}: ComposerOptionsProps) {
  const count = [hasImages, hasAudio, hasVideo].filter(Boolean).length;
  if (count === 0) return null;
  return (
    <OptionsWrapper isOptionsExpanded={isExpanded || count === 1} onExpandOptions={onExpand}>
      {(hasImages || hasVideo) && <Attach profileId={profileId} hasImages={hasImages} hasVideo={hasVideo} />}
      {hasAudio && <MemoButton isOpen={panel === 'audio'} toggleRecorder={() => togglePanel('audio')} />}
      {hasVideo && <VideoButton toggleRecorder={() => togglePanel('video')} />}
    </OptionsWrapper>
  );
});

type AttachProps = Pick<ComposerOptionsProps, 'profileId' | 'hasImages' | 'hasVideo'>;

function Attach({profileId, hasImages, hasVideo}: AttachProps) {
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const hasAttachment = useDraft(profileId, ({attachment}) => attachment !== null);
  const draft = openDraft(profileId);
  const callbacks = {
    onSelect: (media: Parameters<typeof withMedia>[1]) => draft.change(withMedia(draft.read(), media)),
    onStart: () => setIsMenuOpen(false),
  };
  const {openMediaPicker, isPickingMedia} = useMediaPicker({
    ...callbacks,
    allowedMediaTypes: hasImages && hasVideo ? 'all' : hasVideo ? 'videos' : 'images',
  });
  const {openPhotoCamera, isCameraOpen} = useCamera(callbacks);
  if (hasAttachment) return null;
  return (
    <>
      {isPickingMedia || isCameraOpen ? (
        <CenteredActivityIndicator f={0} width={20} />
      ) : (
        <AttachButton onPress={() => (hasImages ? setIsMenuOpen(true) : void openMediaPicker())} />
      )}
      <MediaSelectionMenu
        isOpen={isMenuOpen}
        onCloseMenu={() => setIsMenuOpen(false)}
        onOpenGallery={() => void openMediaPicker()}
        onOpenPhotoCamera={() => void openPhotoCamera()}
      />
    </>
  );
}
