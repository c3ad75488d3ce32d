/*
 * Forwards the app's chat calls to Intercom and hides the results of the SDK, so callers can only
 * wait for completion or failure.
 */
import Intercom, {Space} from '@intercom/intercom-react-native';

/** The chat with the app's support team. */
export const customerMessenger = {
  login: async (userId: string, identityHash: string | null): Promise<void> => {
    // Intercom checks the login against this hash, so it must be set first.
    if (identityHash) await Intercom.setUserHash(identityHash);
    await Intercom.loginUserWithUserAttributes({userId});
  },
  updateUser: async (user: {
    name?: string;
    email?: string;
    customAttributes?: Record<string, string>;
  }): Promise<void> => {
    await Intercom.updateUser(user);
  },
  logout: async (): Promise<void> => {
    await Intercom.logout();
  },
  open: async (): Promise<void> => {
    await Intercom.presentSpace(Space.home);
  },
};
