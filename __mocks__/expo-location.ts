/*
 * Simulates a device that reports no positions and whose permission stays undetermined, even after
 * a request.
 */
import {registerTask} from './expo-task-manager';

// The user hasn't been asked for permission yet.
const permission = {status: 'undetermined', granted: false};

export const Accuracy = {High: 4, Highest: 5};
export const ActivityType = {Fitness: 3};

export const getForegroundPermissionsAsync = jest.fn(async () => permission);
export const requestForegroundPermissionsAsync = jest.fn(async () => permission);
export const getBackgroundPermissionsAsync = jest.fn(async () => permission);
export const requestBackgroundPermissionsAsync = jest.fn(async () => permission);
export const watchPositionAsync = jest.fn(async () => ({remove: () => undefined}));
/**
 * Marks the task as registered, so that `isTaskRegisteredAsync` of the task manager's mock finds
 * it afterwards. No location reaches the task until a test calls `runTask`.
 */
export const startLocationUpdatesAsync = jest.fn(async (task: string) => registerTask(task));
