/*
 * Lays out the facts of a task from its title down to its note, with the caller's content in
 * between. Repetition, reminder and note appear only if they're set. The duration arrives in
 * minutes and the reminder as a point in time, so both are turned into seconds for the shared
 * formatter.
 */
import {differenceInSeconds} from 'date-fns';
import type {ReactNode} from 'react';

import {useMobileTranslation} from '@/i18n';
import {UnitVariant, useFormatDate, useFormatDuration} from '@/shared/formatting';
import {Unit} from '@/shared/measurement';
import {capitalize, Text, XStack, YStack} from '@/ui';

import {PlannerTaskIcon} from '../PlannerTaskIcon';
import type {PlannerTask} from './PlannerTaskDetailScreen';

const LONG_DATE = {weekday: 'long', month: 'long'} as const;

interface TaskInfoProps {
  task: PlannerTask;
  /** Shown above the note. */
  children?: ReactNode;
}

export function TaskInfo({task, children}: TaskInfoProps) {
  const {title, category, time, durationMinutes, remindAt, recurrence, note} = task;
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const {formatDuration, formatDurationToString} = useFormatDuration({emptyUnit: UnitVariant.Min});
  // A duration of 45 minutes is passed on as 45 * 60 = 2700 seconds. The reminder is the gap up to
  // the start: 9:45 for a task at 10:00 gives 900 seconds.
  return (
    <>
      <XStack gap="$12" ai="center">
        <PlannerTaskIcon task={task} />
        <YStack fs={1}>
          <Text variant="title2" accessibilityRole="header">
            {title}
          </Text>
          <Text color="$textSecondary">{t(`planner.task_category.${category}`)}</Text>
        </YStack>
      </XStack>
      {recurrence && (
        <InfoItem heading={t('planner.repeat')}>
          {t(`planner.task_recurrence.${recurrence}`, {dayOfTheWeek: formatDate(time, {format: 'weekday'})})}
        </InfoItem>
      )}
      <InfoItem heading={t('activity_tracker.date')}>{capitalize(formatDate(time, LONG_DATE))}</InfoItem>
      <InfoItem heading={t('planner.duration')}>
        <Unit content={formatDuration({durationInSeconds: durationMinutes * 60})} />
      </InfoItem>
      {remindAt && (
        <InfoItem heading={t('planner.reminder')}>
          {`${formatDurationToString({durationInSeconds: differenceInSeconds(time, remindAt)})} ${t('planner.before')}`}
        </InfoItem>
      )}
      {children}
      {note && <InfoItem heading={t('planner.note')}>{note}</InfoItem>}
    </>
  );
}

/**
 * React Native can't render a bare string in a view, so strings are wrapped in `Text`. Pass text
 * as one string, as the reminder does: several pieces would arrive as an array and stay unwrapped.
 */
const InfoItem = ({heading, children}: {heading: string; children: ReactNode}) => (
  <YStack gap="$4">
    <Text variant="subtitle2" color="$textSecondary">
      {heading}
    </Text>
    {typeof children === 'string' ? <Text>{children}</Text> : children}
  </YStack>
);
