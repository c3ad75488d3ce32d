import {act, renderHook} from '@testing-library/react-native';
import {checkForUpdateAsync} from 'expo-updates';

import {AppEnv} from '@/core/env';
import {crashReports} from '@/platform/crashReports';
import {updateService} from '@/platform/updateService';

import {appReloadLocks, checkAndDownload, updateLogs, updates} from '.';
import {useUpdateLog} from './useUpdateLog';

const later = <Value>(value: Value, ms: number) => new Promise<Value>(resolve => setTimeout(() => resolve(value), ms));

describe('updates', () => {
  const names: string[] = [];
  updateLogs.on('log', ({name, meta}) => names.push(meta?.alreadyDownloaded ? `${name} again` : name));
  const check = jest.spyOn(updateService, 'check');
  const fetch = jest.spyOn(updateService, 'fetch');
  const reload = jest.spyOn(updateService, 'reload').mockResolvedValue();
  const startFetched = jest.spyOn(updateService, 'startFetched').mockResolvedValue();

  beforeEach(() => {
    jest.useFakeTimers();
    jest.clearAllMocks();
    names.length = 0;
    AppEnv.isRelease = true;
  });
  afterEach(() => jest.useRealTimers());

  it('does nothing outside release builds but start the code again', async () => {
    AppEnv.isRelease = false;
    await updates.downloadAndReloadOrTimeout(1000);
    expect(names).toEqual([]);
    updates.reloadApp();
    expect(reload).toHaveBeenCalledTimes(1);
  });

  it('goes on when there is no update, or the service fails', async () => {
    check.mockResolvedValueOnce({isAvailable: false});
    await updates.downloadAndReloadOrTimeout(1000);
    jest.spyOn(console, 'error').mockImplementationOnce(() => undefined);
    check.mockRejectedValueOnce(new Error('offline'));
    await updates.downloadAndReloadOrTimeout(1000);
    expect(names).toEqual(['CHECKING_UPDATES', 'NOT_AVAILABLE', 'CHECKING_UPDATES']);
    expect(startFetched).not.toHaveBeenCalled();
  });

  it('gives up waiting for a slow download, which a later check then finds', async () => {
    check.mockResolvedValue({isAvailable: true, manifestId: 'v2'});
    fetch.mockImplementation(() => later('v2', 9000));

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

  it('takes the way back to the code built into the app for an update', async () => {
    check.mockRestore();
    jest.mocked<() => Promise<object>>(checkForUpdateAsync).mockResolvedValueOnce({
      isAvailable: false,
      isRollBackToEmbedded: true,
    });
    fetch.mockResolvedValueOnce(undefined);
    await updates.downloadAndReloadOrTimeout(1000);
    expect(startFetched).toHaveBeenCalledTimes(1);
  });

  it('reports a time-out with what it would have interrupted', () => {
    const report = jest.spyOn(crashReports, 'captureException');
    renderHook(() => useUpdateLog());
    appReloadLocks.add('recording');
    act(() => updateLogs.emit('log', {name: 'TIMEOUT', meta: {timeout: 7000}}));
    expect(report).toHaveBeenCalledWith(new Error('TIMEOUT'), {
      extra: {restartable: false, isFirstAppOpenOnCurrentBuildNumber: updateService.isEmbeddedLaunch, timeout: 7000},
    });
  });
});
