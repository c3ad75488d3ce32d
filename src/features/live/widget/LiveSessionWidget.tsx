/*
 * Queries the coach's session and chooses between two banners: one that opens the session, for a
 * session that has started or is due today, and one that can be dismissed, for a later day. A
 * received notification triggers a refetch, which may switch the banner.
 */
import {useQuery} from '@apollo/client/react';
import {isAfter, isSameDay} from 'date-fns';
import {useEffect} from 'react';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {useToday} from '@/core/react/today';
import {notifications} from '@/platform/notifications';
import {ShowWhenIdle} from '@/shared/screen';

import {getCoach} from '../getCoach';
import type {ScheduledSession} from '../screens';
import {LiveSessionWidgetLiveBanner} from './LiveSessionWidgetLiveBanner';
import {LiveSessionWidgetLiveNowBanner} from './LiveSessionWidgetLiveNowBanner';

/**
 * A started session counts whatever its date, so one that was scheduled for tomorrow but started
 * early is live now.
 */
const isLiveNow = ({scheduledAt, startAt}: ScheduledSession, today: Date) =>
  Boolean(startAt) || (scheduledAt !== null && isSameDay(scheduledAt, today));

/** Shows today's session or a later one. Hidden if there is none. */
export function LiveSessionWidget() {
  const {data, refetch} = useQuery(LiveSessionDocument);
  // The start is announced by a notification.
  useEffect(() => notifications.onReceived(() => void refetch().catch(() => undefined)), [refetch]);
  const coach = getCoach(data);
  return (
    <ShowWhenIdle>{coach?.liveSession && <SessionBanner coach={coach} session={coach.liveSession} />}</ShowWhenIdle>
  );
}

interface SessionBannerProps {
  coach: NonNullable<ReturnType<typeof getCoach>>;
  session: ScheduledSession;
}

function SessionBanner({coach: {avatarUrl, initials}, session}: SessionBannerProps) {
  const today = useToday();
  const banner = {liveSession: session, avatarUrl, coachInitials: initials};
  if (isLiveNow(session, today)) return <LiveSessionWidgetLiveNowBanner {...banner} />;
  // The key gives each session its own banner, even if the previous one was dismissed.
  const isLater = session.scheduledAt !== null && isAfter(session.scheduledAt, today);
  // A session from an earlier day that never started matches neither case and shows nothing. The
  // same goes for one without a date.
  return isLater && <LiveSessionWidgetLiveBanner key={session.id} {...banner} />;
}
