import {interceptMutation} from './interceptMutation';

/** Delays the next request with this mutation until the returned function is called. */
export function holdRequest(mutation: string) {
  let release = () => {};
  const released = new Promise<void>(resolve => (release = resolve));
  interceptMutation(mutation, async send => {
    await released;
    return send();
  });
  return release;
}
