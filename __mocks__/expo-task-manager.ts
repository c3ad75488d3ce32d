import type {TaskManagerTaskBody, TaskManagerTaskExecutor} from 'expo-task-manager';

const executors = new Map<string, TaskManagerTaskExecutor>();
const registered = new Set<string>();

export const defineTask = (name: string, executor: TaskManagerTaskExecutor) => void executors.set(name, executor);
export const isAvailableAsync = async () => true;
export const isTaskRegisteredAsync = async (name: string) => registered.has(name);
export const unregisterTaskAsync = async (name: string) => {
  if (!registered.delete(name)) throw new Error(`Task '${name}' not found`);
};
export const unregisterAllTasksAsync = async () => registered.clear();

/** Registers a task, as other native modules do. It may also be left over from an earlier run of the app. */
export const registerTask = (name: string) => void registered.add(name);

/** Runs a task with data or an error, as the operating system does. */
export const runTask = (name: string, {data, error = null}: Partial<TaskManagerTaskBody>) =>
  executors.get(name)?.({data, error, executionInfo: {eventId: 'event', taskName: name}});
