import type {DemoBackend} from '@demo/backend';

/** What a backend holds of a client: of the one as whom `renderScreen` signs in, unless another is named. */
export function getDemoClient(backend: DemoBackend, address = 'client@demo.test') {
  const {accounts, clients} = backend.store();
  const account = accounts.find(({email}) => email === address)!;
  return clients.find(({accountId}) => accountId === account.id)!;
}
