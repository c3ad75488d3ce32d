import type {ApolloClient, ObservableQuery} from '@apollo/client';

import {getMissingFields} from '@/core/graphql/partialResponseLink';

interface Query {
  client: ApolloClient;
  observable: Pick<ObservableQuery, 'queryName' | 'variables'>;
}

/** Fields that a correction overwrites. */
const SAVED_FIELDS = new Set<unknown>([
  'clientWorkoutHistoryItem',
  'clientExerciseSetPerformance',
  'clientSingleSession',
]);
const DISPLAY_FIELDS = new Set<unknown>(['image', 'exercise']);

/**
 * Whether a partial response lacks data that a correction would overwrite. Missing display-only data, such as an
 * exercise's image, doesn't matter.
 */
export const isWorkoutIncomplete = ({client, observable}: Query) =>
  getMissingFields(client, observable).some(
    path => path.some(field => SAVED_FIELDS.has(field)) && !path.some(field => DISPLAY_FIELDS.has(field)),
  );
