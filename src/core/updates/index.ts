import {startOfDay} from 'date-fns';

import {AppEnv} from '@/core/env';
import {createEvents} from '@/core/events';
import {updateService} from '@/platform/updateService';

/** How long a start or a restart may wait for newer code, in milliseconds. */
export const UpdateTimeouts = {loggedOut: 7000, onAppError: 12_000};

/**
 * Who needs the running code to stay, by a unique id each. A new start after a journey waits for them; an update doesn't: a
 * time-out's report names them.
 */
export const appReloadLocks = new Set<string>();

/** When the running code was made; none for the code built into the installed app. Builds for developers count as today's. */
export const getAppliedUpdateTime = () =>
  AppEnv.isDevelopment || AppEnv.isPreview ? startOfDay(new Date()) : updateService.createdAt;

export interface UpdateLog {
  name: 'CHECKING_UPDATES' | 'NOT_AVAILABLE' | 'DOWNLOADED' | 'RELOAD' | 'TIMEOUT';
  meta?: Record<string, unknown>;
}

export const updateLogs = createEvents<{log: (log: UpdateLog) => void}>();
const log = (name: UpdateLog['name'], meta?: UpdateLog['meta']) => updateLogs.emit('log', {name, meta});

let fetchedId: string | undefined;
let fetching: ReturnType<typeof updateService.fetch> | undefined;

/** Brings newer code onto the device, where it waits for the next reload. Never fails. */
export async function checkAndDownload(): Promise<'NOT_AVAILABLE' | 'DOWNLOADED' | 'ERROR'> {
  log('CHECKING_UPDATES');
  try {
    const {isAvailable, manifestId} = await updateService.check();
    if (!isAvailable) {
      log('NOT_AVAILABLE');
      return 'NOT_AVAILABLE';
    }
    if (manifestId !== undefined && fetchedId === manifestId) {
      log('DOWNLOADED', {alreadyDownloaded: true});
      return 'DOWNLOADED';
    }
    // Checks that overlap share one download.
    fetching ??= updateService.fetch().finally(() => {
      fetching = undefined;
    });
    fetchedId = await fetching;
    log('DOWNLOADED');
    return 'DOWNLOADED';
  } catch (error) {
    console.error(error);
    return 'ERROR';
  }
}

export const updates = {
  /** Restarts into newer code, if there is any and it arrives within the time limit. Release builds only. */
  downloadAndReloadOrTimeout: async (timeout: number) => {
    if (!AppEnv.isRelease) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeLimit = new Promise<'TIMEOUT'>(resolve => {
      timer = setTimeout(() => resolve('TIMEOUT'), timeout);
    });
    const outcome = await Promise.race([checkAndDownload(), timeLimit]);
    clearTimeout(timer);
    if (outcome === 'TIMEOUT') log('TIMEOUT', {timeout});
    if (outcome === 'DOWNLOADED') {
      log('RELOAD', {timeout});
      await updateService.startFetched();
    }
  },
  /** Starts the app's code again, in every kind of build: it is the way out of a fatal error. */
  reloadApp: () => {
    updateService.reload().catch((error: unknown) => console.error(error));
  },
};
