/*
 * Registers the stories widget with its lazy import, its height and the same query that the
 * component runs.
 */
import {StoriesWidget_QueryDocument} from '@/api/operations/stories/Stories.generated';
import {lazyWidget} from '@/shared/widgets';

import {ROW_HEIGHT} from './rowHeight';

export const StoriesWidget = lazyWidget(async () => (await import('./widget/StoriesWidget')).StoriesWidget, {
  height: ROW_HEIGHT,
  fetch: ({query}) => query({query: StoriesWidget_QueryDocument}),
});
