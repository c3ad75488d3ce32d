import {interceptMutation} from './interceptMutation';

/** Lets the next request with this mutation reach the server, but delays the response until the returned function is called. */
export function holdResponse(mutation: string) {
  let release = () => {};
  const released = new Promise<void>(resolve => (release = resolve));
  interceptMutation(mutation, async send => {
    const response = await send();
    await released;
    return response;
  });
  return release;
}
