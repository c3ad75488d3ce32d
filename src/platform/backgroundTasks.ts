// Defines the location task. The system can start the app in the background just to run it, so it must be loaded at startup.
import './location';

import {isAvailableAsync, unregisterAllTasksAsync} from 'expo-task-manager';

export const backgroundTasks = {
  unregisterAll: async (): Promise<void> => {
    if (await isAvailableAsync()) await unregisterAllTasksAsync();
  },
};
