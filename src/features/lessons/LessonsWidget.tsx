/*
 * Shows the first few lessons that match a filter in a carousel, with a way to the full list.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';

import type {LessonFilter} from './filterLessons';
import {LessonCard} from './LessonCard';
import {useLessons} from './useLessons';

const MAX_VISIBLE = 8;

/** Hidden if there are no lessons. */
export function LessonsWidget(filter: LessonFilter) {
  const {t} = useMobileTranslation({keyPrefix: 'you'});
  const navigation = useNavigation();
  const {lessons, ...query} = useLessons(filter);
  // Must come before the check for an empty list, which would otherwise hide a failure as if there
  // were no lessons.
  if (hasLoadFailed(query, lessons)) return <FailedWidget header={t('lessons')} query={query} />;
  if (!lessons?.length) return null;
  // "View all" opens the screen without passing the filter on.
  return (
    <ImageCardCarousel title={t('lessons')} mx={16} onViewAll={() => navigation.navigate('LessonsScreen')}>
      {lessons.slice(0, MAX_VISIBLE).map(lesson => (
        <LessonCard key={lesson.id} lesson={lesson} />
      ))}
    </ImageCardCarousel>
  );
}
