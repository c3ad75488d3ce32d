/*
 * Checks the update flow with a mocked update service and fake timers. The tests start
 * `updates.downloadAndReloadOrTimeout` or `checkAndDownload`, then compare the order of the
 * emitted log names and whether `startFetched` ran. The id of the last download lives in the
 * module under test and outlasts a single test, while `names` and the mocks' call counts start
 * afresh each time. The last test feeds a log entry to `useUpdateLog` instead.
 */
import {act, renderHook} from '@testing-library/react-native';
import {checkForUpdateAsync} from 'expo-updates';

import {AppEnv} from '@/core/env';
import {crashReports} from '@/platform/crashReports';
import {updateService} from '@/platform/updateService';

import {appReloadLocks, checkAndDownload, updateLogs, updates} from '.';
import {useUpdateLog} from './useUpdateLog';

const delay = <Value>(value: Value, ms: number) => new Promise<Value>(resolve => setTimeout(() => resolve(value), ms));

describe('updates', () => {
  const names: string[] = [];
  // The suffix sets a download that was already there apart from a new one, as both are logged as
  // "DOWNLOADED".
  updateLogs.on('log', ({name, meta}) => names.push(meta?.alreadyDownloaded ? `${name} again` : name));
  const check = jest.spyOn(updateService, 'check');
  const fetch = jest.spyOn(updateService, 'fetch');
  const reload = jest.spyOn(updateService, 'reload').mockResolvedValue();
  const startFetched = jest.spyOn(updateService, 'startFetched').mockResolvedValue();

  beforeEach(() => {
    jest.useFakeTimers();
    jest.clearAllMocks();
    // Emptied in place, because the listener above keeps pushing to this same array.
    names.length = 0;
    AppEnv.isRelease = true;
  });
  afterEach(() => jest.useRealTimers());

  it('only restarts the app, without checking for updates, if it isn’t a release build', async () => {
    AppEnv.isRelease = false;
    await updates.downloadAndReloadOrTimeout(1000);
    expect(names).toEqual([]);
    updates.reloadApp();
    expect(reload).toHaveBeenCalledTimes(1);
  });

  it('doesn’t restart if there is no update or the check fails', async () => {
    check.mockResolvedValueOnce({isAvailable: false});
    await updates.downloadAndReloadOrTimeout(1000);
    // `checkAndDownload` prints a failed check to the console and logs no name for it, so the
    // second run adds only "CHECKING_UPDATES" to the list.
    jest.spyOn(console, 'error').mockImplementationOnce(() => undefined);
    check.mockRejectedValueOnce(new Error('offline'));
    await updates.downloadAndReloadOrTimeout(1000);
    expect(names).toEqual(['CHECKING_UPDATES', 'NOT_AVAILABLE', 'CHECKING_UPDATES']);
    expect(startFetched).not.toHaveBeenCalled();
  });

  // The download takes 9000 ms but the first call waits only 7000. A second check at 7000 joins
  // the pending download, so at 9000 both log "DOWNLOADED" although `fetch` ran once. The first
  // call has lost its race by then and doesn't restart the app. The third call finds "v2" already
  // downloaded and restarts without another `fetch`.
  it('stops waiting for a slow download, and uses it after a delay check', async () => {
    check.mockResolvedValue({isAvailable: true, manifestId: 'v2'});
    fetch.mockImplementation(() => delay('v2', 9000));

    const slow = updates.downloadAndReloadOrTimeout(7000);
    await jest.advanceTimersByTimeAsync(7000);
    await slow;
    const overlapping = checkAndDownload();
    await jest.advanceTimersByTimeAsync(2000);
    expect(await overlapping).toBe('DOWNLOADED');
    expect(startFetched).not.toHaveBeenCalled();

    await updates.downloadAndReloadOrTimeout(7000);
    expect(fetch).toHaveBeenCalledTimes(1);
    expect(startFetched).toHaveBeenCalledTimes(1);
    expect(names).toEqual([
      'CHECKING_UPDATES',
      'TIMEOUT',
      'CHECKING_UPDATES',
      'DOWNLOADED',
      'DOWNLOADED',
      'CHECKING_UPDATES',
      'DOWNLOADED again',
      'RELOAD',
    ]);
  });

  it('treats a rollback to the embedded code as an update', async () => {
    // Brings back the real `check`, so that its handling of the answer from `expo-updates` is
    // tested too.
    check.mockRestore();
    jest.mocked<() => Promise<object>>(checkForUpdateAsync).mockResolvedValueOnce({
      isAvailable: false,
      isRollBackToEmbedded: true,
    });
    fetch.mockResolvedValueOnce(undefined);
    await updates.downloadAndReloadOrTimeout(1000);
    expect(startFetched).toHaveBeenCalledTimes(1);
  });

  it('reports a timeout, and whether the app could have restarted', () => {
    const report = jest.spyOn(crashReports, 'captureException');
    renderHook(() => useUpdateLog());
    // One lock is enough to make `restartable` false in the report.
    appReloadLocks.add('recording');
    act(() => updateLogs.emit('log', {name: 'TIMEOUT', meta: {timeout: 7000}}));
    expect(report).toHaveBeenCalledWith(new Error('TIMEOUT'), {
      extra: {restartable: false, isFirstAppOpenOnCurrentBuildNumber: updateService.isEmbeddedLaunch, timeout: 7000},
    });
  });
});
