import type {ApolloClient} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useMemo, useState} from 'react';

import {refetchQuery} from '@/core/graphql/refetchActive';
import {areUrisEqual, getCachedAssetUri} from '@/ui/display/assetCache';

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
async function getFreshAddress(client: ApolloClient, address: string) {
  for (const query of client.getObservableQueries('active')) {
    if (!findAddress(query.getCurrentResult().data, address)) continue;
    try {
      return findAddress(await refetchQuery(query), address) ?? address;
    } catch (error) {
      console.warn(error);
    }
  }
  return address;
}

/** Cached addresses that have failed since the app started. */
const brokenAddresses = new Set<string>();

/**
 * The address to play a video or a sound from: the one under which it was seen first, so that the phone's caches know it. After a
 * failure `renew` gets a fresh one; `attempt` then tells the new try from the old.
 */
export function usePlayableUrl(src: string) {
  const client = useApolloClient();
  const [renewed, setRenewed] = useState({address: '', attempt: 0});
  const known = useMemo(() => getCachedAssetUri(src).uri, [src]);
  const newest = brokenAddresses.has(known) ? src : known;
  const isRenewed = areUrisEqual(renewed.address, src);

  const renew = async () => {
    brokenAddresses.add(known);
    const fresh = await getFreshAddress(client, src);
    setRenewed(({attempt}) => ({address: fresh, attempt: attempt + 1}));
  };
  return {address: isRenewed ? renewed.address : newest, attempt: isRenewed ? renewed.attempt : 0, renew};
}
