import {useState} from 'react';

import {useEvents} from '@/core/events';
import {crashReports} from '@/platform/crashReports';
import {updateService} from '@/platform/updateService';

import {appReloadLocks, type UpdateLog, updateLogs} from '.';

const toLine = ({name, meta}: UpdateLog) =>
  `${new Date().toLocaleTimeString()}: ${name} ${meta === undefined ? '' : JSON.stringify(meta)}`;

/** What the update service did in this run, for testers on the staging channel. Reports every time-out on the way. */
export function useUpdateLog() {
  const [lines, setLines] = useState<string[]>([]);

  useEvents(updateLogs, {
    log: entry => {
      setLines(earlier => [...earlier, toLine(entry)]);
      if (entry.name !== 'TIMEOUT') return;
      crashReports.captureException(new Error('TIMEOUT'), {
        extra: {
          restartable: appReloadLocks.size === 0,
          isFirstAppOpenOnCurrentBuildNumber: updateService.isEmbeddedLaunch,
          ...entry.meta,
        },
      });
    },
  });

  return {
    isShown: updateService.channel === 'staging',
    lines: [`isEmbeddedLaunch: ${updateService.isEmbeddedLaunch}`, ...lines],
  };
}
