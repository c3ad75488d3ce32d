import type {TypedDocumentNode} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

/** A transparent pixel keeps the card grey. Without a source it would show the coach's gradient. */
const LOADING_IMAGE = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

interface PlanImage {
  thumbnailPath: string | null;
}

/**
 * Fetches plans with images of the card's size. While it loads, it returns the prefetched plans, which have no images
 * of that size.
 */
export function usePlansWithImages<Data>(document: TypedDocumentNode<Data>, size: {width: number; height?: number}) {
  const query = useQuery(document, {variables: size});
  const {data: prefetched} = useQuery(document, {fetchPolicy: 'cache-only'});
  const getImageSource = (image: PlanImage | null | undefined) => {
    if (query.data) return image?.thumbnailPath;
    return image && !query.error ? LOADING_IMAGE : undefined;
  };
  return {...query, data: query.data ?? prefetched, getImageSource};
}
