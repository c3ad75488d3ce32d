import {SetContextLink} from '@apollo/client/link/context';

import {getDefaultAuthenticationHeaders} from './headers';

export const authLink = () =>
  new SetContextLink(async ({headers, asUnauthenticated, token}) => ({
    headers: {
      ...headers,
      // The server knows phones only; the browser version counts as one.
      platform: 'android',
      ...(await getDefaultAuthenticationHeaders({asUnauthenticated, token})),
    },
  }));
