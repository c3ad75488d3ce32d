import {type ErrorLike, NetworkStatus} from '@apollo/client';
import type {ComponentProps} from 'react';

import {useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {WidgetHeader} from '@/shared/screen';
import {Alert} from '@/ui';

interface QueryCarouselProps extends Omit<ComponentProps<typeof ImageCardCarousel>, 'loading' | 'mx'> {
  /** What `useQuery` returned. */
  query: {data?: unknown; error?: ErrorLike; networkStatus: NetworkStatus; refetch: () => Promise<unknown>};
}

/** A widget's cards. What was loaded stays; an error takes its place only when there is nothing else. */
export function QueryCarousel({query: {data, error, networkStatus, refetch}, ...carousel}: QueryCarouselProps) {
  const {t} = useMobileTranslation();
  const isLoading = !data && networkStatus < NetworkStatus.ready;
  if (data || isLoading || !error) return <ImageCardCarousel {...carousel} loading={isLoading} mx={16} />;
  const retry = () => void refetch().catch(() => undefined);
  return (
    <WidgetHeader header={carousel.title} headerContainerProps={{mx: '$16'}}>
      <Alert
        variant="error"
        mx="$16"
        text={t('error.something_went_wrong')}
        action={{label: t('common.try_again'), onPress: retry}}
      />
    </WidgetHeader>
  );
}
