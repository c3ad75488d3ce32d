import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';

import type {LessonFilter} from './chosenLessons';
import {LessonCard} from './LessonCard';
import {useLessons} from './useLessons';

const MAX_VISIBLE = 8;

/** The newest lessons side by side. There is nothing to see for whom the coach has sent none. */
export function LessonsWidget(filter: LessonFilter) {
  const {t} = useMobileTranslation({keyPrefix: 'you'});
  const navigation = useNavigation();
  const {lessons, ...query} = useLessons(filter);
  if (hasLoadFailed(query, lessons)) return <FailedWidget header={t('lessons')} query={query} />;
  if (!lessons?.length) return null;
  return (
    <ImageCardCarousel title={t('lessons')} mx={16} onViewAll={() => navigation.navigate('LessonsScreen')}>
      {lessons.slice(0, MAX_VISIBLE).map(lesson => (
        <LessonCard key={lesson.id} lesson={lesson} />
      ))}
    </ImageCardCarousel>
  );
}
