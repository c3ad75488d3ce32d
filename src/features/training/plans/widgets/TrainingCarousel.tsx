import {useNavigation} from '@react-navigation/native';
import {type ComponentProps, type ReactNode, useCallback} from 'react';

import {useMobileTranslation} from '@/i18n';
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';
import {useOnNewDay} from '@/shared/widgets/useOnNewDay';

interface TrainingCarouselProps {
  /** What `useQuery` returned. */
  query: ComponentProps<typeof QueryCarousel>['query'];
  children: ReactNode;
}

/** A part of what the product's clients train by, with the way to all of it. Looks for news once a day. */
export function TrainingCarousel({query, children}: TrainingCarouselProps) {
  const {t} = useMobileTranslation({keyPrefix: 'training'});
  const navigation = useNavigation();
  const {refetch} = query;
  useOnNewDay(useCallback(() => void refetch().catch(() => undefined), [refetch]));
  return (
    <QueryCarousel title={t('label')} query={query} onViewAll={() => navigation.navigate('TrainingScreen')}>
      {children}
    </QueryCarousel>
  );
}
