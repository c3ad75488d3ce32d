import type {DemoBackend} from '@demo/backend';

/** Lets the backend answer with null for each sum that is 0, as databases do where there is nothing to add up. */
export function giveNothingForZero(backend: DemoBackend) {
  const answer = backend.fetch.bind(backend);
  backend.fetch = async request => {
    const response = await answer(request);
    const text = await response.text();
    return new Response(text.replaceAll(/:0(?=[,}])/g, ':null'), response);
  };
}
