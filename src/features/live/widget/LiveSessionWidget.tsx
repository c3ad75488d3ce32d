import {useQuery} from '@apollo/client/react';
import {isFuture, isToday} from 'date-fns';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';

import {getCoach} from '../coachOfSession';
import type {ScheduledSession} from '../screens';
import {LiveSessionWidgetLiveBanner} from './LiveSessionWidgetLiveBanner';
import {LiveSessionWidgetLiveNowBanner} from './LiveSessionWidgetLiveNowBanner';

const isLiveNow = ({scheduledAt, startAt}: ScheduledSession) =>
  Boolean(startAt) || (scheduledAt !== null && isToday(scheduledAt));

/** The coach's live session on a client's tab: today's to join, a later one to know of. Without one it takes no room. */
export function LiveSessionWidget() {
  const {data} = useQuery(LiveSessionDocument);
  const coach = getCoach(data);
  const session = coach?.liveSession;
  if (!session) return null;
  const {avatarUrl, initials} = coach;
  const banner = {liveSession: session, avatarUrl, coachInitials: initials};
  if (isLiveNow(session)) return <LiveSessionWidgetLiveNowBanner {...banner} />;
  // Another session has its own banner, even where this one was closed.
  const isLater = session.scheduledAt !== null && isFuture(session.scheduledAt);
  return isLater && <LiveSessionWidgetLiveBanner key={session.id} {...banner} />;
}
