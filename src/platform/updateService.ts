import {reloadAppAsync} from 'expo';
import * as Updates from 'expo-updates';

const getId = ({manifest}: {manifest?: Updates.Manifest}) => (manifest && 'id' in manifest ? manifest.id : undefined);

/** The service that brings newer code of the app over the air. */
export const updateService = {
  /** When the running code was made; none for the code built into the installed app. */
  createdAt: Updates.createdAt,
  channel: Updates.channel,
  isEmbeddedLaunch: Updates.isEmbeddedLaunch,
  check: async (): Promise<{isAvailable: boolean; manifestId?: string}> => {
    // A build without the service's address has nobody to ask.
    if (!Updates.isEnabled) return {isAvailable: false};
    const update = await Updates.checkForUpdateAsync();
    // The way back to the code built into the app is fetched and started like newer code.
    return {
      isAvailable: update.isAvailable || update.isRollBackToEmbedded,
      manifestId: getId(update),
    };
  },
  /** Gives the manifest's id. */
  fetch: async (): Promise<string | undefined> => getId(await Updates.fetchUpdateAsync()),
  startFetched: (): Promise<void> => Updates.reloadAsync(),
  /** Starts the running code again, at once and in every kind of build. The service would first end a download. */
  reload: (): Promise<void> => reloadAppAsync(),
};
