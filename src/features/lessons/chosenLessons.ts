import {compareDesc, isSameDay} from 'date-fns';

import type {UseLessons_LessonsQueryQuery} from '@/api/operations/lessons/Lessons.generated';
import {FileKind, type LessonTheme} from '@/api/schemaTypes.generated';
import {isSupportedAttachment} from '@/shared/playback/supportedAttachment';

type Profile = NonNullable<NonNullable<UseLessons_LessonsQueryQuery['me']>['profile']>;
export type Lesson = NonNullable<Profile['lessons']>[number];

export interface LessonFilter {
  themeFilter?: LessonTheme;
  /** Those that weren't opened before today. */
  onlyNew?: boolean;
}

export const isMedia = ({kind}: {kind: FileKind | null}) => kind === FileKind.Video || kind === FileKind.Audio;

/** A lesson whose video or sound doesn't play yet would disappoint. One without either needs a cover to be found by. */
function canBeShown({attachments, coverImage}: Lesson) {
  const media = attachments?.find(isMedia);
  return media ? Boolean(media.convertedVersion) || isSupportedAttachment(media.mimeType ?? '') : Boolean(coverImage);
}

/** The lessons to show, the newest first. */
export const chooseLessons = (lessons: readonly Lesson[], {themeFilter, onlyNew}: LessonFilter, today: Date) =>
  lessons
    .filter(
      ({theme, viewedAt}) =>
        (!themeFilter || theme === themeFilter) && (!onlyNew || !viewedAt || isSameDay(viewedAt, today)),
    )
    .filter(canBeShown)
    .sort((one, other) => compareDesc(one.sentAt ?? 0, other.sentAt ?? 0));
