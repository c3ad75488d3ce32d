// The root component loads this file, and with it the tasks: the phone may start the app only to hand one of them its data.
import './location';

import {isAvailableAsync, unregisterAllTasksAsync} from 'expo-task-manager';

/** Work that goes on while the app is in the background. */
export const backgroundTasks = {
  unregisterAll: async (): Promise<void> => {
    if (await isAvailableAsync()) await unregisterAllTasksAsync();
  },
};
