import type {DemoBackend} from '@demo/backend';

/** A client's data in the demo backend. Default: the client that `renderScreen` signs in. */
export function getDemoClient(backend: DemoBackend, emailAddress = 'client@demo.test') {
  const {accounts, clients} = backend.store();
  const account = accounts.find(({email}) => email === emailAddress)!;
  return clients.find(({accountId}) => accountId === account.id)!;
}
