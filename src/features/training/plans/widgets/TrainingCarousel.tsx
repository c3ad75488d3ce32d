import {useNavigation} from '@react-navigation/native';
import type {ComponentProps, ReactNode} from 'react';

import {useMobileTranslation} from '@/i18n';
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';

interface TrainingCarouselProps {
  /** What `useQuery` returned. */
  query: ComponentProps<typeof QueryCarousel>['query'];
  children: ReactNode;
}

/** A part of what the product's clients train by, with the way to all of it. */
export function TrainingCarousel({query, children}: TrainingCarouselProps) {
  const {t} = useMobileTranslation({keyPrefix: 'training'});
  const navigation = useNavigation();
  return (
    <QueryCarousel title={t('label')} query={query} onViewAll={() => navigation.navigate('TrainingScreen')}>
      {children}
    </QueryCarousel>
  );
}
