import {brand, modelName, osVersion} from '@/platform/device';

import {AppEnv} from './env';

/** Sent to the server, which expects these field names. */
export const DEVICE_INFO = {
  brand,
  modelName,
  osVersion,
  nativeAppVersion: AppEnv.nativeVersion,
  gitCommitSha: AppEnv.gitCommitSha ?? 'unknown',
  gitCommitDate: AppEnv.gitCommitDate ?? 'unknown',
};
