/*
 * Draws the seven days of the current week as circles with connecting lines between them. The days
 * are first matched with the streak's logs, and the type found for a day then decides its circle
 * and the lines beside it.
 */
import {isSameDay} from 'date-fns';
import {Fragment} from 'react';

import {TrackingGoalStreakLogType} from '@/api/schemaTypes.generated';
import {useStartOfWeek} from '@/shared/formatting';
import {getDaysOfWeek} from '@/shared/periods/weekPages';
import {Circle, Icon, Stack, Text, XStack} from '@/ui';
import {useVuiConfig} from '@/ui/theme/VexiaThemeProvider';

import type {Streak} from './useStreakGoals';

/** Highlights the days of this week that belong to the streak, and connects consecutive ones. */
export function StreakWeekCalender({logs}: {logs: NonNullable<Streak['logs']>}) {
  const {getWeekDayLetter} = useVuiConfig().calendarStrip;
  // A day without a log gets no type. Logs without a date, or from another week, match no day and
  // are ignored.
  const days = getDaysOfWeek(useStartOfWeek()).map(date => ({
    date,
    type: logs.find(({loggedAt}) => loggedAt && isSameDay(loggedAt, date))?.type,
  }));
  // A line is coloured if the days on both its ends are completed. With Monday and Tuesday
  // completed and Wednesday frozen, Monday to Tuesday is connected, Tuesday to Wednesday isn't.
  const isCompleted = (index: number) => days[index]?.type === TrackingGoalStreakLogType.Completed;
  return (
    <XStack ai="center">
      {days.map(({date, type}, index) => (
        <Fragment key={date.getTime()}>
          {index > 0 && (
            <Stack
              width="$8"
              height={3}
              bg={isCompleted(index - 1) && isCompleted(index) ? '$streakCircleColor' : undefined}
            />
          )}
          <Day letter={getWeekDayLetter(date)} type={type} />
        </Fragment>
      ))}
    </XStack>
  );
}

interface DayProps {
  letter: string;
  type: NonNullable<Streak['logs']>[number]['type'] | undefined;
}

function Day({letter, type}: DayProps) {
  // Frozen days show a snowflake instead of their letter; days without a type keep the letter on
  // no background.
  const isFrozen = type === TrackingGoalStreakLogType.Frozen;
  const color = isFrozen ? '$streakCircleFreezeColor' : '$streakCircleColor';
  return (
    <Circle size={32} bg={type ? color : undefined}>
      {isFrozen ? (
        <Icon name="SnowflakeIcon" size="$20" color="$white" />
      ) : (
        <Text variant="subtitle2Bold" color={type ? '$textInvertPrimary' : '$textPrimary'} maxFontSizeMultiplier={1.3}>
          {letter}
        </Text>
      )}
    </Circle>
  );
}
