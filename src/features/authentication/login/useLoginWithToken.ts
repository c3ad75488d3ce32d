import {useCallback} from 'react';

import {setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useSetUser} from '@/core/login/useSetUser';
import type {Region} from '@/core/region';

import {openCoachSelection} from './pendingLogin';

/** The last step of every login. The current login is replaced only on success. */
export function useLoginWithToken() {
  const {setUser} = useSetUser();
  const loginWithToken = useCallback(
    (token: string, region: Region) =>
      setUserFromActiveMembership(token, setUser, choice => void openCoachSelection(choice), region),
    [setUser],
  );
  return {loginWithToken};
}
