import type {DemoBackend} from '@demo/backend';

/** Replaces 0 with null in all responses, because databases return null for the sum of no rows. */
export function returnNullForZero(backend: DemoBackend) {
  const respond = backend.fetch.bind(backend);
  backend.fetch = async request => {
    const response = await respond(request);
    const text = await response.text();
    return new Response(text.replaceAll(/:0(?=[,}])/g, ':null'), response);
  };
}
