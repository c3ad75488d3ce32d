/*
 * Defines a widget whose component loads lazily and whose fetch uses the same query and variables
 * as `useLessons`.
 */
import {UseLessons_LessonsQueryDocument} from '@/api/operations/lessons/Lessons.generated';
import {lazyWidget} from '@/shared/widgets';

import {lessonImageSize} from './lessonImageSize';

export const LessonsWidget = lazyWidget(async () => (await import('./LessonsWidget')).LessonsWidget, {
  fetch: ({query}) => query({query: UseLessons_LessonsQueryDocument, variables: lessonImageSize}),
});
