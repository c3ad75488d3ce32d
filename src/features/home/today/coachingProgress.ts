/*
 * Turns a coaching period into a translation key with its values, or null if there is nothing to
 * show. Personal coaching uses the week numbers from the server, while a bootcamp is calculated
 * from its dates and the given time. The caller translates the result, so nothing here depends on
 * React.
 */
import {differenceInCalendarDays, formatDistance, isAfter, isBefore, type Locale, startOfDay} from 'date-fns';

import type {TodayScreenGreetingQuery} from '@/api/operations/home/TodayScreen.generated';
import {CoachProductType} from '@/api/schemaTypes.generated';
import {getEndOfDay} from '@/shared/dates';

type ClientPeriod = NonNullable<NonNullable<TodayScreenGreetingQuery['me']>['clientPeriod']>;

interface ProgressText {
  /** In the `mobile` namespace. */
  key: string;
  values: Record<string, unknown>;
}

/** Only these products show progress. */
export const hasProgress = (productType: CoachProductType | null | undefined) =>
  productType === CoachProductType.PersonalCoaching || productType === CoachProductType.Bootcamp;

/** The client's position in the coaching period, or null. */
export function getCoachingProgress(period: ClientPeriod, locale: Locale, now: Date): ProgressText | null {
  // Bootcamps leave before the checks below, so `isActive` and the period's own `endAt` don't
  // affect them.
  if (period.productType === CoachProductType.Bootcamp) return getBootcampProgress(period.product, locale, now);
  if (period.productType !== CoachProductType.PersonalCoaching || !period.isActive || !period.endAt) return null;
  const {periodWeeksIn: current, periodTotalWeeks: total} = period;
  // Either field may be missing in a partial response.
  if (current === null || total === null) return null;
  return {key: 'dashboard.week_progress', values: {current, total}};
}

function getBootcampProgress(product: ClientPeriod['product'], locale: Locale, now: Date): ProgressText | null {
  const {startAt, endAt} = product?.bootcamp ?? {};
  if (!startAt || !endAt) return null;
  const productTitle = product?.details?.title ?? '';
  // Counting from midnight makes the whole first day part of the bootcamp, even if it begins at
  // 09:30.
  const start = startOfDay(startAt);
  if (isAfter(now, getEndOfDay(endAt))) return {key: 'bootcamp.finished', values: {productTitle}};
  if (isBefore(now, start)) {
    // From midnight on February 27 to a start on March 2, this gives "in 3 days" in English.
    const countdown = formatDistance(start, now, {addSuffix: true, locale});
    return {key: 'bootcamp.starts_in_countdown', values: {productTitle, countdown}};
  }
  // The first day is 1, not 0. With a start on March 2, March 11 is 9 calendar days later and so
  // day 10. Calendar days ignore the time, so an end at 08:00 still counts fully.
  const dayNumber = (date: Date | string) => differenceInCalendarDays(date, start) + 1;
  return {
    key: 'bootcamp.day_overview',
    values: {currentDay: dayNumber(now), totalDays: dayNumber(endAt), productTitle},
  };
}
