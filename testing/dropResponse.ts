import {interceptMutation} from './interceptMutation';

/** Lets the next request with this mutation reach the server, but loses the response. */
export const dropResponse = (mutation: string) =>
  interceptMutation(mutation, async send => {
    await send();
    throw new TypeError('Network request failed');
  });
