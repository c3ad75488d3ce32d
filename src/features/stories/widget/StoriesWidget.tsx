/*
 * Queries the coach's stories, groups those that are ready for clients and shows them as a row. A
 * skeleton stands in during the first load; a later refetch keeps the present row.
 */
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

/** Hidden if there are no stories. */
export function StoriesWidget() {
  const {data, loading, refetch} = useQuery(StoriesWidget_QueryDocument);
  useRefreshOnReturn(refetch);

  const stories = data?.me?.coach?.stories;
  const now = useNow();
  // Missing data counts as an empty list, so a failed first query also leaves the row out.
  const groups = useMemo(() => toStoryGroups(stories?.filter(isReadyForClients) ?? [], now), [stories, now]);
  // Reserve the space to avoid a layout shift.
  if (loading && !data) return <Skeleton mx="$16" height={ROW_HEIGHT} borderRadius="$12" />;
  return <ShowWhenIdle>{groups.length > 0 && <StoryRow groups={groups} />}</ShowWhenIdle>;
}
