/*
 * Plays a video attachment and reports to analytics how far it was watched. `chooseVideo` picks
 * the source for this viewer, and a placeholder is shown if there is none with a public path.
 * Status updates from the player go through `getNewMilestones`, which is given the milestones
 * already reported, so that replaying a part doesn't report it twice.
 */
import {useRef} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import type {PlaybackStatus} from '@/platform/playback.types';
import {VideoConversionPlaceholder} from '@/shared/media';
import {VideoPlayer} from '@/shared/playback';

import type {MessageItemProps} from '../model/chatItem.types';
import type {Attachment} from './attachments';
import {chooseVideo, getNewMilestones, getVideoOrigin} from './videoRules';

interface MessageVideoProps extends MessageItemProps {
  video: Attachment;
}

/** Also tracks how much of the video has been watched. */
export function MessageVideo({message, isOwn, video}: MessageVideoProps) {
  const {trackEvent} = useAnalyticsTracker();
  // In a ref because it must outlast renders but needn't cause one. A remounted video starts with
  // an empty set and reports its milestones again.
  const reported = useRef(new Set<number>());
  const source = chooseVideo(video, isOwn);
  if (!source?.publicPath) return <VideoConversionPlaceholder />;

  const countProgress = (status: PlaybackStatus) => {
    if (!status.isLoaded) return;
    for (const milestone of getNewMilestones(status, reported.current)) {
      reported.current.add(milestone);
      trackEvent({
        feature: 'Chat',
        action: 'VideoViewProgress',
        source: 'mobile',
        messageId: message.id,
        messageType: message.type,
        videoId: source.id,
        videoMasterId: video.id,
        videoOrigin: getVideoOrigin(message),
        playedThroughPercentage: milestone,
      });
    }
  };
  return (
    <VideoPlayer
      src={source.publicPath}
      posterSrc={source.posterPublicPath ?? undefined}
      onPlaybackStatusUpdate={countProgress}
    />
  );
}
