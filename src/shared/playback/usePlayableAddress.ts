import {useApolloClient} from '@apollo/client/react';
import {useMemo, useState} from 'react';

import {areUrisEqual, getCachedAssetUri} from '@/ui/display/assetCache';

import {getFreshAddress} from './freshAddress';

/** Cached addresses that have failed since the app started. */
const brokenAddresses = new Set<string>();

/**
 * The address to play a video or a sound from: the one under which it was seen first, so that the phone's caches know it. After a
 * failure `renew` gets a fresh one; `attempt` then tells the new try from the old.
 */
export function usePlayableAddress(src: string) {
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
