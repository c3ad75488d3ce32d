import type {ApolloClient} from '@apollo/client';

import {askAgain} from '@/core/graphql/refetchShown';
import {areUrisEqual} from '@/ui/display/assetCache';

/** The address of the same file inside an answer, signed anew or not. */
function findAddress(answer: unknown, address: string) {
  const [file = ''] = address.split('?');
  let found: string | undefined;
  JSON.stringify(answer, (_name, value: unknown) => {
    if (typeof value === 'string' && value.startsWith(file) && areUrisEqual(value, address)) found = value;
    return value;
  });
  return found;
}

/** Asks the server again for what the address came with, as a signed address expires. Where it came from nowhere, it stays. */
export async function getFreshAddress(client: ApolloClient, address: string) {
  for (const query of client.getObservableQueries('active')) {
    if (!findAddress(query.getCurrentResult().data, address)) continue;
    try {
      return findAddress(await askAgain(query), address) ?? address;
    } catch (error) {
      console.warn(error);
    }
  }
  return address;
}
