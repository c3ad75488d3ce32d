import type {SelectCoachParams} from '@/core/login/setUserFromActiveMembership';
import {assureNavigationIsReady, navigationRef} from '@/core/navigation';

import type {Credentials} from './loginInBothRegions';

interface PendingLogin {
  /** Credentials to send again with the second factor. */
  credentials: Credentials | null;
  /** Set while the user selects one of several coaches. */
  coachChoice: SelectCoachParams | null;
}

/**
 * Data that the next screen needs to complete the login. Not passed as route parameters, because those end up in logs
 * and persisted navigation state.
 */
export const pendingLogin: PendingLogin = {credentials: null, coachChoice: null};

/** Waits for the navigator: a link may arrive during startup. */
export async function openCoachSelection(choice: SelectCoachParams) {
  pendingLogin.coachChoice = choice;
  await assureNavigationIsReady('SelectCoachRoute');
  navigationRef.navigate('SelectCoachRoute');
}
