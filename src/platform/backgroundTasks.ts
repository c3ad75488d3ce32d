import {isAvailableAsync, unregisterAllTasksAsync} from 'expo-task-manager';

/** Work that goes on while the app is in the background. */
export const backgroundTasks = {
  unregisterAll: async (): Promise<void> => {
    if (await isAvailableAsync()) await unregisterAllTasksAsync();
  },
};
