import {NetworkStatus} from '@apollo/client';
import {Children, type ComponentProps} from 'react';

import {ImageCardCarousel} from '@/shared/media';

import {FailedWidget, type WidgetQuery} from './FailedWidget';

interface QueryCarouselProps extends Omit<ComponentProps<typeof ImageCardCarousel>, 'loading' | 'mx'> {
  query: WidgetQuery;
}

/** A widget's cards. What was loaded stays; an error takes its place only when there are none. */
export function QueryCarousel({query, ...carousel}: QueryCarouselProps) {
  const {data, error, networkStatus} = query;
  const isLoading = !data && networkStatus < NetworkStatus.ready;
  // Their list may have failed alone, with the rest of the answer there.
  const hasCards = Children.toArray(carousel.children).length > 0;
  if (error && !hasCards && !isLoading) return <FailedWidget header={carousel.title} query={query} />;
  return <ImageCardCarousel {...carousel} loading={isLoading} mx={16} />;
}
