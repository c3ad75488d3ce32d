import {useQuery} from '@apollo/client/react';
import {isAfter, isSameDay} from 'date-fns';
import {useEffect} from 'react';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {useToday} from '@/core/react/today';
import {notifications} from '@/platform/notifications';
import {ShowWhenIdle} from '@/shared/screen';

import {getCoach} from '../coachOfSession';
import type {ScheduledSession} from '../screens';
import {LiveSessionWidgetLiveBanner} from './LiveSessionWidgetLiveBanner';
import {LiveSessionWidgetLiveNowBanner} from './LiveSessionWidgetLiveNowBanner';

const isLiveNow = ({scheduledAt, startAt}: ScheduledSession, today: Date) =>
  Boolean(startAt) || (scheduledAt !== null && isSameDay(scheduledAt, today));

/** The coach's live session on a client's tab: today's to join, a later one to know of. Without one it takes no room. */
export function LiveSessionWidget() {
  const {data, refetch} = useQuery(LiveSessionDocument);
  // The start is told by one.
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
  // Another session has its own banner, even where this one was closed.
  const isLater = session.scheduledAt !== null && isAfter(session.scheduledAt, today);
  return isLater && <LiveSessionWidgetLiveBanner key={session.id} {...banner} />;
}
