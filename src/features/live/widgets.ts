/*
 * Registers the widget so that its component is imported on demand, with the query it needs
 * declared up front.
 */
import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {lazyWidget} from '@/shared/widgets';

export const LiveSessionWidget = lazyWidget(
  async () => (await import('./widget/LiveSessionWidget')).LiveSessionWidget,
  {
    fetch: ({query}) => query({query: LiveSessionDocument}),
  },
);
