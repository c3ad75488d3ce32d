import {useCallback} from 'react';

import {isAuthenticatedRef} from '@/core/graphql/tokenHolder';
import {type SelectCoachParams, setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useLogout} from '@/core/login/useLogout';
import {useSetUser} from '@/core/login/useSetUser';
import {getRegion, type Region, setRegion} from '@/core/region';

import {openCoachSelection} from './loginUnderWay';

/** The common end of the logins that bring a token along. A login that is in force ends only when the new one succeeds. */
export function useLoginWithToken() {
  const {setUser} = useSetUser();
  const {logout} = useLogout();

  const loginWithToken = useCallback(
    async (token: string, region: Region) => {
      const wasSignedIn = isAuthenticatedRef.contents;
      const regionBefore = getRegion();
      const chooseCoach = async (choice: SelectCoachParams) => {
        // The selection is among the signed-out screens.
        if (!wasSignedIn || (await logout())) await openCoachSelection(choice);
      };
      // The account is asked for in the stored region.
      setRegion(region);
      try {
        await setUserFromActiveMembership(token, setUser, {navigate: (_route, choice) => void chooseCoach(choice)});
      } catch (error) {
        if (wasSignedIn) setRegion(regionBefore);
        else await logout();
        throw error;
      }
    },
    [setUser, logout],
  );

  return {loginWithToken};
}
