import {NetworkStatus} from '@apollo/client';
import {Children, type ComponentProps} from 'react';

import {ImageCardCarousel} from '@/shared/media';

import {FailedWidget, hasLoadFailed, type WidgetQuery} from './FailedWidget';

interface QueryCarouselProps extends Omit<ComponentProps<typeof ImageCardCarousel>, 'loading' | 'mx'> {
  query: WidgetQuery;
}

/** Shows the loaded cards, also if a refetch fails, or an error if there are none. */
export function QueryCarousel({query, ...carousel}: QueryCarouselProps) {
  const {data, networkStatus} = query;
  const isLoading = !data && networkStatus < NetworkStatus.ready;
  // In a partial response, the whole list or the content of each card may be missing.
  const [firstCard] = Children.toArray(carousel.children);
  if (!isLoading && hasLoadFailed(query, firstCard)) return <FailedWidget header={carousel.title} query={query} />;
  return <ImageCardCarousel {...carousel} loading={isLoading} mx={16} />;
}
