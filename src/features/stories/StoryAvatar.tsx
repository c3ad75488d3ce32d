/*
 * Draws a story group's round avatar from the thumbnail of its first story.
 */
import {Circle, Icon, Image} from '@/ui';
import {getCachedAssetUri} from '@/ui/display/assetCache';

import type {StoryGroup} from './storyGroups';

interface StoryAvatarProps {
  group: StoryGroup;
  size: number;
}

/** Shows a play icon for videos that aren't converted yet. */
export function StoryAvatar({group: {stories}, size}: StoryAvatarProps) {
  // A group without stories gives undefined here and gets the play icon too. The icon takes half
  // the size, 30 for an avatar of 60.
  const uri = stories[0]?.thumbnailUri;
  return uri ? (
    <Image source={getCachedAssetUri(uri).uri} width={size} height={size} borderRadius={size} />
  ) : (
    <Circle size={size} bg="$surfaceInvert">
      <Icon name="PlayIcon" color="$white" size={size / 2} />
    </Circle>
  );
}
