import {reloadAppAsync} from 'expo';
import * as Updates from 'expo-updates';

const getId = ({manifest}: {manifest?: Updates.Manifest}) => (manifest && 'id' in manifest ? manifest.id : undefined);

/** Over-the-air updates of the app's JavaScript code. */
export const updateService = {
  /** When the running update was created, or null if the app still runs the code it was installed with. */
  createdAt: Updates.createdAt,
  channel: Updates.channel,
  isEmbeddedLaunch: Updates.isEmbeddedLaunch,
  check: async (): Promise<{isAvailable: boolean; manifestId?: string}> => {
    // Disabled in builds without an update URL.
    if (!Updates.isEnabled) return {isAvailable: false};
    const update = await Updates.checkForUpdateAsync();
    // A rollback to the embedded code is downloaded and started like an update.
    return {
      isAvailable: update.isAvailable || update.isRollBackToEmbedded,
      manifestId: getId(update),
    };
  },
  /** Resolves with the id of the update's manifest. */
  fetch: async (): Promise<string | undefined> => getId(await Updates.fetchUpdateAsync()),
  startFetched: (): Promise<void> => Updates.reloadAsync(),
  /** Restarts the current code. `Updates.reloadAsync` would first wait for a pending download. */
  reload: (): Promise<void> => reloadAppAsync(),
};
