import {startOfDay} from 'date-fns';

import {AppEnv} from '@/core/env';
import {createEvents} from '@/core/events';
import {updateService} from '@/platform/updateService';

/** How long the app waits for an update before it starts or restarts, in milliseconds. */
export const UpdateTimeouts = {loggedOut: 7000, onAppError: 12_000};

/** While this contains ids, the app doesn't restart after a time zone change. Updates ignore it, but report it on a timeout. */
export const appReloadLocks = new Set<string>();

/** When the running update was created, or null if the app still runs the code it was installed with. */
export const getAppliedUpdateTime = () =>
  AppEnv.isDevelopment || AppEnv.isPreview ? startOfDay(new Date()) : updateService.createdAt;

export interface UpdateLog {
  name: 'CHECKING_UPDATES' | 'NOT_AVAILABLE' | 'DOWNLOADED' | 'RELOAD' | 'TIMEOUT';
  meta?: Record<string, unknown>;
}

export const updateLogs = createEvents<{log: (log: UpdateLog) => void}>();
const log = (name: UpdateLog['name'], meta?: UpdateLog['meta']) => updateLogs.emit('log', {name, meta});

let downloadedId: string | undefined;
let pendingDownload: ReturnType<typeof updateService.fetch> | undefined;

/** Downloads an update, which is applied at the next restart. Never rejects. */
export async function checkAndDownload(): Promise<'NOT_AVAILABLE' | 'DOWNLOADED' | 'ERROR'> {
  log('CHECKING_UPDATES');
  try {
    const {isAvailable, manifestId} = await updateService.check();
    if (!isAvailable) {
      log('NOT_AVAILABLE');
      return 'NOT_AVAILABLE';
    }
    if (manifestId !== undefined && downloadedId === manifestId) {
      log('DOWNLOADED', {alreadyDownloaded: true});
      return 'DOWNLOADED';
    }
    // Share the download between simultaneous checks.
    pendingDownload ??= updateService.fetch().finally(() => {
      pendingDownload = undefined;
    });
    downloadedId = await pendingDownload;
    log('DOWNLOADED');
    return 'DOWNLOADED';
  } catch (error) {
    console.error(error);
    return 'ERROR';
  }
}

export const updates = {
  /** Restarts the app with the latest update, if it downloads in time. Only in release builds. */
  downloadAndReloadOrTimeout: async (timeout: number) => {
    if (!AppEnv.isRelease) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timedOut = new Promise<'TIMEOUT'>(resolve => {
      timer = setTimeout(() => resolve('TIMEOUT'), timeout);
    });
    const outcome = await Promise.race([checkAndDownload(), timedOut]);
    clearTimeout(timer);
    if (outcome === 'TIMEOUT') log('TIMEOUT', {timeout});
    if (outcome === 'DOWNLOADED') {
      log('RELOAD', {timeout});
      await updateService.startFetched();
    }
  },
  reloadApp: () => {
    updateService.reload().catch((error: unknown) => console.error(error));
  },
};
