import {NetworkStatus} from '@apollo/client';
import {Children, type ComponentProps} from 'react';

import {ImageCardCarousel} from '@/shared/media';

import {FailedWidget, hasLoadFailed, type WidgetQuery} from './FailedWidget';

interface QueryCarouselProps extends Omit<ComponentProps<typeof ImageCardCarousel>, 'loading' | 'mx'> {
  query: WidgetQuery;
}

/** A widget's cards. What was loaded stays; an error takes its place only when there are none. */
export function QueryCarousel({query, ...carousel}: QueryCarouselProps) {
  const {data, networkStatus} = query;
  const isLoading = !data && networkStatus < NetworkStatus.ready;
  // Their list may have failed alone, or what each of them shows, with the rest of the answer there.
  const [firstCard] = Children.toArray(carousel.children);
  if (!isLoading && hasLoadFailed(query, firstCard)) return <FailedWidget header={carousel.title} query={query} />;
  return <ImageCardCarousel {...carousel} loading={isLoading} mx={16} />;
}
