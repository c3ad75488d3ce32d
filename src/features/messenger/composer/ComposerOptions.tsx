/*
 * Offers the buttons for adding media, limited to the kinds the conversation permits. A chosen
 * photo or video goes straight into the draft, whereas the memo and video buttons just ask the
 * parent to toggle their panel.
 */
import {useMediaMenu} from '@/shared/media';
import {CenteredActivityIndicator} from '@/shared/screen';

import {openDraft, useDraft} from '../model/draft';
import {AttachButton, MemoButton, OptionsWrapper, VideoButton} from './buttons';
import {withMedia} from './outgoing';

export type Panel = 'audio' | 'video';

interface ComposerOptionsProps {
  profileId: string;
  hasImages: boolean;
  hasAudio: boolean;
  hasVideo: boolean;
  panel: Panel | null;
  togglePanel: (panel: Panel) => void;
  isExpanded: boolean;
  onExpand: () => void;
}

export function ComposerOptions({
  profileId,
  hasImages,
  hasAudio,
  hasVideo,
  panel,
  togglePanel,
  isExpanded,
  onExpand,
}: ComposerOptionsProps) {
  // Counts kinds of media, not buttons: with video alone it is 1, though both the attach and the
  // record button appear. A single kind is never collapsed.
  const count = [hasImages, hasAudio, hasVideo].filter(Boolean).length;
  if (count === 0) return null;
  return (
    <OptionsWrapper isOptionsExpanded={isExpanded || count === 1} onExpandOptions={onExpand}>
      {(hasImages || hasVideo) && <Attach profileId={profileId} hasImages={hasImages} hasVideo={hasVideo} />}
      {hasAudio && <MemoButton isOpen={panel === 'audio'} toggleRecorder={() => togglePanel('audio')} />}
      {hasVideo && <VideoButton toggleRecorder={() => togglePanel('video')} />}
    </OptionsWrapper>
  );
}

type AttachProps = Pick<ComposerOptionsProps, 'profileId' | 'hasImages' | 'hasVideo'>;

function Attach({profileId, hasImages, hasVideo}: AttachProps) {
  const hasAttachment = useDraft(profileId, ({attachment}) => attachment !== null);
  const draft = openDraft(profileId);
  // Media is merged into the draft as it is when the choice is made, so text typed since the last
  // render isn't lost. ComposerOptions renders this component for images or videos, so without
  // videos the type must be images.
  const {openMenu, openMediaPicker, isPicking, menu} = useMediaMenu({
    onSelect: media => draft.change(withMedia(draft.read(), media)),
    allowedMediaTypes: hasImages && hasVideo ? 'all' : hasVideo ? 'videos' : 'images',
    field: draft.key,
  });
  // Comes after the hooks, which React needs in the same order on each render.
  if (hasAttachment) return null;
  return (
    <>
      {isPicking ? (
        <CenteredActivityIndicator f={0} width={20} />
      ) : (
        <AttachButton onPress={() => (hasImages ? openMenu() : void openMediaPicker())} />
      )}
      {menu}
    </>
  );
}
