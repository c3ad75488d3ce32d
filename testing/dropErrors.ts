import type {DemoBackend} from '@demo/backend';

/** Some servers respond with null and no error. */
export function dropErrors(backend: DemoBackend) {
  const answer = backend.fetch.bind(backend);
  backend.fetch = async request => {
    const response = await answer(request);
    const withoutErrors = (key: string, value: unknown) => (key === 'errors' ? undefined : value);
    return new Response(JSON.stringify(JSON.parse(await response.text(), withoutErrors)), response);
  };
  return backend;
}
