/*
 * Shows a lesson as an image card and opens it when pressed. The lesson's own data decides what
 * the card shows: the image comes from the cover or a video, and the corner has either a badge or
 * a date, depending on whether the lesson was viewed.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import type {LessonCard_LessonFragment} from '@/api/operations/lessons/Lessons.generated';
import {FileKind} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useMobileTranslation} from '@/i18n';
import {type TimestampOptions, useFormatTimestamp} from '@/shared/formatting';
import {Badge, ImageCard} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

/** "Today", "Monday" or "4 Mar", without the time. */
const day: TimestampOptions = {
  relativeTodayAndYesterday: 'label',
  weekday: 'long',
  month: 'short',
  hour: undefined,
  minute: undefined,
};

interface LessonCardProps {
  lesson: LessonCard_LessonFragment;
  /** Flex value within a row. Without it, the card has a fixed width. */
  flexHorizontal?: number;
}

export const LessonCard = memo(function LessonCard({lesson, flexHorizontal}: LessonCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const screen = useNavigationScreen();
  const {formatTimestamp} = useFormatTimestamp(day);
  const {name, category, coverImage, attachments, sentAt, viewedAt} = lesson;
  // Only the first video counts. If it has no poster, later videos aren't tried.
  const poster = attachments?.find(({kind}) => kind === FileKind.Video)?.posterPublicPath;

  // The whole lesson is passed on as a parameter, not just its id.
  const open = () => {
    trackEvent({feature: 'Lessons', action: 'LessonOpened', ...screen});
    navigation.navigate('RichContentLessonScreen', {lesson});
  };
  // The cover wins over the video's poster. A lesson that wasn't viewed has the "NEW" badge. Once
  // viewed, it shows the day it was sent, not the day it was viewed, or nothing if `sentAt` is
  // missing.
  return (
    <ImageCard
      size="md"
      flexHorizontal={flexHorizontal}
      imageSource={coverImage?.thumbnailPath ?? poster}
      title={name ?? ''}
      subtitle={category}
      subtitleRight={
        viewedAt ? sentAt && formatTimestamp(sentAt) : <Badge value={t('new').toUpperCase()} alignSelf="flex-end" />
      }
      // With enlarged text, each subtitle has its own line.
      subtitleShrink={getTextScale() > 1 ? undefined : 'left'}
      onPress={open}
    />
  );
});
