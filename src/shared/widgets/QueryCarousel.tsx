import {type ErrorLike, NetworkStatus} from '@apollo/client';
import type {ComponentProps} from 'react';

import {RetryAlert} from '@/shared/errors';
import {ImageCardCarousel} from '@/shared/media';
import {WidgetHeader} from '@/shared/screen';

interface QueryCarouselProps extends Omit<ComponentProps<typeof ImageCardCarousel>, 'loading' | 'mx'> {
  /** What `useQuery` returned. */
  query: {data?: unknown; error?: ErrorLike; networkStatus: NetworkStatus; refetch: () => Promise<unknown>};
}

/** A widget's cards. What was loaded stays; an error takes its place only when there is nothing else. */
export function QueryCarousel({query: {data, error, networkStatus, refetch}, ...carousel}: QueryCarouselProps) {
  const isLoading = !data && networkStatus < NetworkStatus.ready;
  if (data || isLoading || !error) return <ImageCardCarousel {...carousel} loading={isLoading} mx={16} />;
  return (
    <WidgetHeader header={carousel.title} headerContainerProps={{mx: '$16'}}>
      <RetryAlert mx="$16" onRetry={refetch} />
    </WidgetHeader>
  );
}
