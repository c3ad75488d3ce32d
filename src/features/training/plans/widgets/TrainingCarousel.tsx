/*
 * Wraps `QueryCarousel` with the title and the "view all" link that the training widgets have in
 * common. The widgets run their own queries and pass in the result along with the cards, so this
 * component fetches nothing itself.
 */
import {useNavigation} from '@react-navigation/native';
import type {ComponentProps, ReactNode} from 'react';

import {useMobileTranslation} from '@/i18n';
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';

interface TrainingCarouselProps {
  /** The result of `useQuery`. */
  query: ComponentProps<typeof QueryCarousel>['query'];
  children: ReactNode;
}

/** Links to the screen with all shared plans. */
export function TrainingCarousel({query, children}: TrainingCarouselProps) {
  const {t} = useMobileTranslation({keyPrefix: 'training'});
  const navigation = useNavigation();
  return (
    <QueryCarousel title={t('label')} query={query} onViewAll={() => navigation.navigate('TrainingScreen')}>
      {children}
    </QueryCarousel>
  );
}
