/*
 * Checks the filtering and sorting of lessons against a fixed current time. Small builders make
 * partial lessons and attachments, and a helper runs the filter and keeps only the ids, so the
 * cases compare plain arrays or lengths. The table-driven cases pass a single lesson and expect a
 * length of 1 or 0.
 */
import {FileKind, LessonTheme} from '@/api/schemaTypes.generated';

import {filterLessons, type Lesson, type LessonFilter} from './filterLessons';

/**
 * Months count from zero, so this is 10 March. At half past midnight, an hour ago is already the
 * previous day, which tells a calendar-day check from a 24-hour one.
 */
const now = new Date(2027, 2, 10, 0, 30);
const at = (day: number, hour = 12) => new Date(2027, 2, day, hour).toISOString();

/**
 * The default cover matters: with neither media nor a cover, the lessons of the sorting and theme
 * cases would be hidden.
 */
const lesson = (id: string, more: object = {}) =>
  ({id, sentAt: at(1), viewedAt: null, coverImage: {id: 'cover'}, attachments: [], ...more}) as unknown as Lesson;
const file = (kind: FileKind, mimeType: string, convertedVersion: object | null = null) => ({
  kind,
  mimeType,
  convertedVersion,
});
const ids = (lessons: Lesson[], filter: LessonFilter = {}) => filterLessons(lessons, filter, now).map(({id}) => id);

it('sorts by date, newest first, and keeps the order of the same day', () => {
  // Lessons a and c share a timestamp, so their order in the result shows that the sort is stable.
  const days = {a: 2, b: 9, c: 2, d: 5};
  expect(ids(Object.entries(days).map(([id, day]) => lesson(id, {sentAt: at(day)})))).toEqual(['b', 'd', 'a', 'c']);
});

it.each([
  ['includes a lesson that was never opened', null, true],
  ['includes a lesson that was opened today', new Date(2027, 2, 10, 0, 5).toISOString(), true],
  ['excludes a lesson that was opened an hour ago, before midnight', at(9, 23), false],
])('onlyNew %s', (_, viewedAt, isNew) => {
  expect(ids([lesson('a', {viewedAt})], {onlyNew: true})).toHaveLength(Number(isNew));
});

it('filters by theme', () => {
  const lessons = [lesson('a', {theme: LessonTheme.Nutrition}), lesson('b', {theme: LessonTheme.Sleep})];
  expect(ids(lessons, {themeFilter: LessonTheme.Nutrition})).toEqual(['a']);
});

const {Application, Audio, Video} = FileKind;
// In the case with two files, the audio after the unconverted video doesn't make the lesson
// visible, because the first media file decides.
it.each([
  ['shows a lesson with a playable video', [file(Video, 'video/mp4')], null, true],
  ['shows a lesson with a converted video', [file(Video, 'video/quicktime', {id: 'c'})], null, true],
  [
    'hides a lesson whose video is still being converted',
    [file(Video, 'video/quicktime'), file(Audio, 'audio/mp4')],
    {id: 'cover'},
    false,
  ],
  ['shows a lesson with a document and a cover', [file(Application, 'application/pdf')], {id: 'cover'}, true],
  ['hides a lesson with a document and no cover', [file(Application, 'application/pdf')], null, false],
])('%s', (_, attachments, coverImage, isShown) => {
  expect(ids([lesson('a', {attachments, coverImage})])).toHaveLength(Number(isShown));
});
