import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {StoriesWidget_QueryDocument} from '@/api/operations/stories/Stories.generated';
import {useNow} from '@/core/react/today';
import {useRefreshOnReturn} from '@/shared/navigation';
import {ShowWhenIdle} from '@/shared/screen';
import {Skeleton} from '@/ui';

import {ROW_HEIGHT} from '../rowHeight';
import {isReadyForClients, toStoryGroups} from '../storyGroups';
import {StoryRow} from '../StoryRow';

/** The coach's stories on a client's tab. Without any it takes no room. */
export function StoriesWidget() {
  const {data, loading, refetch} = useQuery(StoriesWidget_QueryDocument);
  useRefreshOnReturn(refetch);

  const stories = data?.me?.coach?.stories;
  const now = useNow();
  const groups = useMemo(() => toStoryGroups(stories?.filter(isReadyForClients) ?? [], now), [stories, now]);
  // What stands below must not be pushed away.
  if (loading && !data) return <Skeleton mx="$16" height={ROW_HEIGHT} borderRadius="$12" />;
  return <ShowWhenIdle>{groups.length > 0 && <StoryRow groups={groups} />}</ShowWhenIdle>;
}
