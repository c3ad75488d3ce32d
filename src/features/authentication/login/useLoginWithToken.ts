import {useCallback} from 'react';

import {setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useSetUser} from '@/core/login/useSetUser';
import type {Region} from '@/core/region';

import {openCoachSelection} from './pendingLogin';

/** The common end of the logins that end with a token. One that is in force ends only when the new one succeeds. */
export function useLoginWithToken() {
  const {setUser} = useSetUser();
  const loginWithToken = useCallback(
    (token: string, region: Region) =>
      setUserFromActiveMembership(token, setUser, choice => void openCoachSelection(choice), region),
    [setUser],
  );
  return {loginWithToken};
}
