/*
 * Picks the current user's coach out of the session query and reshapes it for the screens, or
 * returns undefined if there is none.
 */
import type {LiveSessionQuery} from '@/api/operations/live/LiveSessionList.generated';
import {getInitialsFromName} from '@/ui';

export function getCoach(data: LiveSessionQuery | undefined) {
  const coach = data?.me?.coach;
  if (!coach) return undefined;
  return {
    id: coach.id,
    avatarUrl: coach.avatar?.thumbnailPath ?? undefined,
    initials: getInitialsFromName(coach.settings?.displayName || coach.name || ''),
    liveSession: coach.liveSession,
  };
}
