import type {ReactNode} from 'react';

import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';

import {RetryOrLeave} from './RetryOrLeave';

/** Holds back the screens of a signed-in user whose profile did not load, and of a client without a coach. */
export function ProfileGate({children}: {children: ReactNode}) {
  const {isClient} = useUser();
  const {loaded, coachId, error} = useProfile();
  return <RetryOrLeave when={Boolean(error) || (isClient && loaded && !coachId)}>{children}</RetryOrLeave>;
}
