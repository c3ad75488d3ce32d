/*
 * Checks which lessons are chosen, and in what order, against a fixed point in time. Most tests
 * build lessons that differ in one respect and compare the ids that are left.
 */
import {FileKind, LessonTheme} from '@/api/schemaTypes.generated';

import {chooseLessons, type Lesson, type LessonFilter} from './chosenLessons';

/**
 * Half past midnight on 10 March, as months count from 0. So shortly before can already be
 * yesterday: 23:00 on the 9th is only 90 minutes earlier.
 */
const now = new Date(2027, 2, 10, 0, 30);
const at = (day: number, hour = 12) => new Date(2027, 2, day, hour).toISOString();

/**
 * Has a cover and no attachments, so it's shown unless a test changes that.
 */
const lesson = (id: string, more: object = {}) =>
  ({id, sentAt: at(1), viewedAt: null, coverImage: {id: 'cover'}, attachments: [], ...more}) as unknown as Lesson;
const file = (kind: FileKind, mimeType: string, convertedVersion: object | null = null) => ({
  kind,
  mimeType,
  convertedVersion,
});
const ids = (lessons: Lesson[], filter: LessonFilter = {}) => chooseLessons(lessons, filter, now).map(({id}) => id);

it('puts the newest first and leaves equals in their order', () => {
  // "a" and "c" share a day and must keep this order.
  const days = {a: 2, b: 9, c: 2, d: 5};
  expect(ids(Object.entries(days).map(([id, day]) => lesson(id, {sentAt: at(day)})))).toEqual(['b', 'd', 'a', 'c']);
});

it.each([
  ['never opened', null, true],
  ['opened today', new Date(2027, 2, 10, 0, 5).toISOString(), true],
  ['opened an hour ago, yesterday', at(9, 23), false],
])('counts a lesson that was %s as new: %s', (_, viewedAt, isNew) => {
  expect(ids([lesson('a', {viewedAt})], {onlyNew: true})).toHaveLength(Number(isNew));
});

it('keeps to a theme', () => {
  const lessons = [lesson('a', {theme: LessonTheme.Nutrition}), lesson('b', {theme: LessonTheme.Sleep})];
  expect(ids(lessons, {themeFilter: LessonTheme.Nutrition})).toEqual(['a']);
});

const {Application, Audio, Video} = FileKind;
// The first video or sound decides. The video still being converted hides its lesson despite the
// cover and the audio file after it. Documents don't count as media, so there the cover decides.
it.each([
  ['a video that plays', [file(Video, 'video/mp4')], null, true],
  ['a video that was converted', [file(Video, 'video/quicktime', {id: 'c'})], null, true],
  ['a video that is being converted', [file(Video, 'video/quicktime'), file(Audio, 'audio/mp4')], {id: 'cover'}, false],
  ['a document and a cover', [file(Application, 'application/pdf')], {id: 'cover'}, true],
  ['a document alone', [file(Application, 'application/pdf')], null, false],
])('shows a lesson with %s: %s', (_, attachments, coverImage, isShown) => {
  expect(ids([lesson('a', {attachments, coverImage})])).toHaveLength(Number(isShown));
});
