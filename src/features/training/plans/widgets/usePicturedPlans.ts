import type {TypedDocumentNode} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

/**
 * Asks for plans with pictures in a card's size. Until they come, and without a network, those that the tabs have fetched
 * ahead stand there: they have no picture of that size, but every card is in its place.
 */
export function usePicturedPlans<Data>(document: TypedDocumentNode<Data>, size: {width: number; height?: number}) {
  const query = useQuery(document, {variables: size});
  const {data: fetchedAhead} = useQuery(document, {fetchPolicy: 'cache-only'});
  return {...query, data: query.data ?? fetchedAhead, hasPictures: Boolean(query.data)};
}
