import {interceptMutation} from './interceptMutation';

/** Loses the next request with this mutation before it reaches the server. */
export const dropRequest = (mutation: string) =>
  interceptMutation(mutation, () => Promise.reject(new TypeError('Network request failed')));
