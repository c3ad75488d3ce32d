import type {ApolloClient, ObservableQuery} from '@apollo/client';

import {getGaps} from '@/core/graphql/partialResponseLink';

interface Query {
  client: ApolloClient;
  observable: Pick<ObservableQuery, 'queryName' | 'variables'>;
}

/** What a correction saves as a whole: the workout’s times and words, and its done sets. */
const SAVED = new Set<unknown>(['clientWorkoutHistoryItem', 'clientExerciseSetPerformance', 'clientSingleSession']);
/** Only shown. */
const SHOWN = new Set<unknown>(['image', 'exercise']);

/**
 * Whether half an answer lacks something of a logged workout that its correction would wipe. Whatever else has failed, such as an
 * exercise's picture, stops nobody, and takes no correction away while it is asked for again.
 */
export const isWorkoutIncomplete = ({client, observable}: Query) =>
  getGaps(client, observable).some(
    place => place.some(part => SAVED.has(part)) && !place.some(part => SHOWN.has(part)),
  );
