import {brand, modelName, osVersion} from '@/platform/device';

import {AppEnv} from './env';

/** The device as the server's records and debug logs name it: the fields are part of the wire format. */
export const DEVICE_INFO = {
  brand,
  modelName,
  osVersion,
  nativeAppVersion: AppEnv.nativeVersion,
  gitCommitSha: AppEnv.gitCommitSha ?? 'unknown',
  gitCommitDate: AppEnv.gitCommitDate ?? 'unknown',
};
