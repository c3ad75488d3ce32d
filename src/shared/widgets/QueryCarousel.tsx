import {NetworkStatus} from '@apollo/client';
import type {ComponentProps} from 'react';

import {ImageCardCarousel} from '@/shared/media';

import {FailedWidget, type WidgetQuery} from './FailedWidget';

interface QueryCarouselProps extends Omit<ComponentProps<typeof ImageCardCarousel>, 'loading' | 'mx'> {
  query: WidgetQuery;
}

/** A widget's cards. What was loaded stays; an error takes its place only when there is nothing else. */
export function QueryCarousel({query, ...carousel}: QueryCarouselProps) {
  const {data, error, networkStatus} = query;
  const isLoading = !data && networkStatus < NetworkStatus.ready;
  if (data || isLoading || !error) return <ImageCardCarousel {...carousel} loading={isLoading} mx={16} />;
  return <FailedWidget header={carousel.title} query={query} />;
}
