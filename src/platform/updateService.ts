import {reloadAppAsync} from 'expo';
import * as Updates from 'expo-updates';

/** The service that brings newer code of the app over the air. */
export const updateService = {
  /** When the running code was made; none for the code built into the installed app. */
  createdAt: Updates.createdAt,
  channel: Updates.channel,
  isEmbeddedLaunch: Updates.isEmbeddedLaunch,
  check: async (): Promise<{isAvailable: boolean; manifestId?: string}> => {
    // A build without the service's address has nobody to ask.
    if (!Updates.isEnabled) return {isAvailable: false};
    const {isAvailable, manifest} = await Updates.checkForUpdateAsync();
    return {isAvailable, manifestId: manifest && 'id' in manifest ? manifest.id : undefined};
  },
  fetch: async (): Promise<{isNew: boolean; manifestId?: string}> => {
    const {isNew, manifest} = await Updates.fetchUpdateAsync();
    return {isNew, manifestId: manifest && 'id' in manifest ? manifest.id : undefined};
  },
  /** Starts the app's code again, in every kind of build: the service itself refuses where it is switched off. */
  reload: (): Promise<void> => (Updates.isEnabled && !__DEV__ ? Updates.reloadAsync() : reloadAppAsync()),
};
