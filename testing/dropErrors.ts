import type {DemoBackend} from '@demo/backend';

/** Removes the errors from partial responses, as some servers do. */
export function dropErrors(backend: DemoBackend) {
  const respond = backend.fetch.bind(backend);
  backend.fetch = async request => {
    const response = await respond(request);
    const withoutErrors = (key: string, value: unknown) => (key === 'errors' ? undefined : value);
    return new Response(JSON.stringify(JSON.parse(await response.text(), withoutErrors)), response);
  };
  return backend;
}
