/*
 * Narrows the loaded lessons down by theme and newness, drops those that can't be displayed, and
 * sorts the rest newest first.
 */
import {compareDesc, isSameDay} from 'date-fns';

import type {UseLessons_LessonsQueryQuery} from '@/api/operations/lessons/Lessons.generated';
import {FileKind, type LessonTheme} from '@/api/schemaTypes.generated';
import {isSupportedAttachment} from '@/shared/playback/supportedAttachment';

type Profile = NonNullable<NonNullable<UseLessons_LessonsQueryQuery['me']>['profile']>;
export type Lesson = NonNullable<Profile['lessons']>[number];

export interface LessonFilter {
  themeFilter?: LessonTheme;
  /** Only lessons that weren't opened before today. */
  onlyNew?: boolean;
}

/**
 * The lesson page picks its media with the same check, so both agree on which attachment counts.
 */
export const isMedia = ({kind}: {kind: FileKind | null}) => kind === FileKind.Video || kind === FileKind.Audio;

/** Hides lessons whose media is still being converted, and those with neither media nor a cover. */
function isDisplayable({attachments, coverImage}: Lesson) {
  // Only the first video or audio file decides. A cover or a later file doesn't make up for it.
  const media = attachments?.find(isMedia);
  return media ? Boolean(media.convertedVersion) || isSupportedAttachment(media.mimeType ?? '') : Boolean(coverImage);
}

/**
 * The filters return a new array, so the in-place sort leaves the caller's list alone. A lesson
 * without sentAt counts as sent in 1970 and comes last.
 */
export const filterLessons = (lessons: readonly Lesson[], {themeFilter, onlyNew}: LessonFilter, today: Date) =>
  lessons
    .filter(
      ({theme, viewedAt}) =>
        (!themeFilter || theme === themeFilter) && (!onlyNew || !viewedAt || isSameDay(viewedAt, today)),
    )
    .filter(isDisplayable)
    .sort((one, other) => compareDesc(one.sentAt ?? 0, other.sentAt ?? 0));
