/*
 * Wraps the sign-up mutation in a function that takes the client's details as a plain object, and
 * hands back the loading and error state of the call.
 */
import {useMutation} from '@apollo/client/react';

import {FreeProductSignUpMutationDocument} from '@/api/operations/session/SignUp.generated';
import {getBuildRegion} from '@/core/region';

interface NewClient {
  productId: string;
  firstName: string;
  lastName: string;
  email: string;
}

/** Makes somebody a client of the coach's free product. `signUpFreeClient` rejects when the server refuses. */
export function useSignUpFormMutation() {
  const [signUp, {loading, error}] = useMutation(FreeProductSignUpMutationDocument, {
    context: {region: getBuildRegion()},
  });
  const signUpFreeClient = async ({productId, firstName, lastName, email}: NewClient) => {
    // The user isn't asked for the time zone. It is read from the device on each call, as a name
    // such as Europe/Berlin.
    const {timeZone} = Intl.DateTimeFormat().resolvedOptions();
    await signUp({variables: {input: {productId, firstName, lastName, email, timeZone}}});
  };
  return {signUpFreeClient, loading, error};
}
