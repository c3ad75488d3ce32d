import type {ApolloClient} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useMemo, useState} from 'react';

import {refetchQuery} from '@/core/graphql/refetchActive';
import {areUrisEqual, getCachedAssetUri} from '@/ui/display/assetCache';

/** Finds the current URL of the same file in query data. Its signature may differ. */
function findUrl(data: unknown, url: string) {
  const [file = ''] = url.split('?');
  let found: string | undefined;
  JSON.stringify(data, (_name, value: unknown) => {
    if (typeof value === 'string' && value.startsWith(file) && areUrisEqual(value, url)) found = value;
    return value;
  });
  return found;
}

/**
 * Signed URLs expire. Refetches the query that the URL came from and returns the new one, or the old one if no query
 * contains it.
 */
async function fetchFreshUrl(client: ApolloClient, url: string) {
  for (const query of client.getObservableQueries('active')) {
    if (!findUrl(query.getCurrentResult().data, url)) continue;
    try {
      return findUrl(await refetchQuery(query), url) ?? url;
    } catch (error) {
      console.warn(error);
    }
  }
  return url;
}

/** Cached URLs that have failed since the app started. */
const failedUrls = new Set<string>();

/**
 * Returns the first URL seen for a video or sound, so that it is found in the cache. After a failure, `renew` fetches a
 * new URL and increments `attempt`.
 */
export function usePlayableUrl(src: string) {
  const client = useApolloClient();
  const [renewed, setRenewed] = useState({url: '', attempt: 0});
  const cachedUrl = useMemo(() => getCachedAssetUri(src).uri, [src]);
  const latestUrl = failedUrls.has(cachedUrl) ? src : cachedUrl;
  const isRenewed = areUrisEqual(renewed.url, src);

  const renew = async () => {
    failedUrls.add(cachedUrl);
    const freshUrl = await fetchFreshUrl(client, src);
    setRenewed(({attempt}) => ({url: freshUrl, attempt: attempt + 1}));
  };
  return {url: isRenewed ? renewed.url : latestUrl, attempt: isRenewed ? renewed.attempt : 0, renew};
}
