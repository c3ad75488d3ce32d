import type {SelectCoachParams} from '@/core/login/setUserFromActiveMembership';
import {assureNavigationIsReady, navigationRef} from '@/core/navigation';

import type {Credentials} from './loginInBothRegions';

interface LoginUnderWay {
  /** What the second factor is asked for. */
  credentials: Credentials | null;
  /** An account with several coaches, waiting for the user's choice. */
  coachChoice: SelectCoachParams | null;
}

/**
 * What the next screen needs to complete a login. Passwords and tokens travel here, because a route's parameters end up
 * in saved navigation states and in logs.
 */
export const pendingLogin: LoginUnderWay = {credentials: null, coachChoice: null};

/** A link may come while the app starts, before there is a screen for the choice. */
export async function openCoachSelection(choice: SelectCoachParams) {
  pendingLogin.coachChoice = choice;
  await assureNavigationIsReady('SelectCoachRoute');
  navigationRef.navigate('SelectCoachRoute');
}
