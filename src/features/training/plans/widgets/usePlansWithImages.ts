import type {TypedDocumentNode} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

/** A transparent pixel keeps the card grey. Without a source it would show the coach's gradient. */
const LOADING_PICTURE = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

interface Picture {
  thumbnailPath: string | null;
}

/** Fetches plans with pictures of a card's size. Until then it returns the prefetched plans, which have no picture of that size. */
export function usePlansWithImages<Data>(document: TypedDocumentNode<Data>, size: {width: number; height?: number}) {
  const query = useQuery(document, {variables: size});
  const {data: fetchedAhead} = useQuery(document, {fetchPolicy: 'cache-only'});
  const getPicture = (image: Picture | null | undefined) => {
    if (query.data) return image?.thumbnailPath;
    return image && !query.error ? LOADING_PICTURE : undefined;
  };
  return {...query, data: query.data ?? fetchedAhead, getPicture};
}
