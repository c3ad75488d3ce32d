import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {UseLessons_LessonsQueryDocument} from '@/api/operations/lessons/Lessons.generated';
import {useToday} from '@/core/react/today';
import {getLoadedList} from '@/shared/widgets';

import {chooseLessons, type LessonFilter} from './chosenLessons';
import {lessonPicture} from './lessonPicture';

interface UseLessonsOptions extends LessonFilter {
  /** Asks nothing, now or later. */
  skip?: boolean;
}

/**
 * The client's lessons that can be shown, the newest first; nothing before they are known. All who ask share one answer. A new
 * lesson comes by itself: the You tab's icon hears of it, and then the list asks for what it lacks.
 */
export function useLessons({themeFilter, onlyNew, skip}: UseLessonsOptions = {}) {
  const query = useQuery(UseLessons_LessonsQueryDocument, {variables: lessonPicture, fetchPolicy: 'cache-first', skip});
  const all = getLoadedList(query, query.data?.me?.profile?.lessons);
  const today = useToday();
  const lessons = useMemo(
    () => all && chooseLessons(all, {themeFilter, onlyNew}, today),
    [all, themeFilter, onlyNew, today],
  );
  return {...query, lessons};
}
