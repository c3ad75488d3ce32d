import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {UseLessons_LessonsQueryDocument} from '@/api/operations/lessons/Lessons.generated';
import {useToday} from '@/core/react/today';
import {getLoadedList} from '@/shared/widgets';

import {filterLessons, type LessonFilter} from './filterLessons';
import {lessonImageSize} from './lessonImageSize';

interface UseLessonsOptions extends LessonFilter {
  /** Never sends the query. */
  skip?: boolean;
}

/**
 * Newest first; undefined until loaded. All callers share one cached query, which refetches when the You tab's icon
 * learns of a new lesson.
 */
export function useLessons({themeFilter, onlyNew, skip}: UseLessonsOptions = {}) {
  const query = useQuery(UseLessons_LessonsQueryDocument, {
    variables: lessonImageSize,
    fetchPolicy: 'cache-first',
    skip,
  });
  const all = getLoadedList(query, query.data?.me?.profile?.lessons);
  const today = useToday();
  const lessons = useMemo(
    () => all && filterLessons(all, {themeFilter, onlyNew}, today),
    [all, themeFilter, onlyNew, today],
  );
  return {...query, lessons};
}
