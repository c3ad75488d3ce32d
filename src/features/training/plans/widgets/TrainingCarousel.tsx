import {type ErrorLike, NetworkStatus} from '@apollo/client';
import {useNavigation} from '@react-navigation/native';
import {isSameDay} from 'date-fns';
import {type ReactNode, useCallback, useRef} from 'react';

import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {WidgetHeader} from '@/shared/screen';
import {Alert} from '@/ui';

interface TrainingCarouselProps {
  /** What `useQuery` returned. */
  query: {data?: unknown; error?: ErrorLike; networkStatus: NetworkStatus; refetch: () => Promise<unknown>};
  children: ReactNode;
}

/** A part of what the product's clients train by, with the way to all of it. Looks for news once a day. */
export function TrainingCarousel({query: {data, error, networkStatus, refetch}, children}: TrainingCarouselProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const askAgain = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  useOnNewDay(askAgain);

  const isLoading = !data && networkStatus < NetworkStatus.ready;
  if (!data && !isLoading && error) {
    return (
      <WidgetHeader header={t('training.label')} headerContainerProps={{mx: '$16'}}>
        <Alert
          variant="error"
          mx="$16"
          text={t('error.something_went_wrong')}
          action={{label: t('common.try_again'), onPress: askAgain}}
        />
      </WidgetHeader>
    );
  }
  return (
    <ImageCardCarousel
      title={t('training.label')}
      loading={isLoading}
      mx={16}
      onViewAll={() => navigation.navigate('TrainingScreen')}
    >
      {children}
    </ImageCardCarousel>
  );
}

/** Calls back when the app comes to the front on another day than before. */
function useOnNewDay(onNewDay: () => void) {
  const lastDay = useRef(new Date());
  const onForeground = useCallback(() => {
    const today = new Date();
    if (isSameDay(lastDay.current, today)) return;
    lastDay.current = today;
    onNewDay();
  }, [onNewDay]);
  useAppStateEffect({onForeground});
}
