/*
 * Turns each entry of `updateLogs` into a line of text for display, and sends timeouts to the
 * crash reports as well. The returned lines start with whether the app runs its embedded code,
 * followed by the entries in the order they came.
 */
import {useState} from 'react';

import {useEvents} from '@/core/events';
import {crashReports} from '@/platform/crashReports';
import {updateService} from '@/platform/updateService';

import {appReloadLocks, type UpdateLog, updateLogs} from '.';

const toLine = ({name, meta}: UpdateLog) =>
  `${new Date().toLocaleTimeString()}: ${name} ${meta === undefined ? '' : JSON.stringify(meta)}`;

/** For testers on the staging channel. Also reports update timeouts in all builds. */
export function useUpdateLog() {
  const [lines, setLines] = useState<string[]>([]);

  useEvents(updateLogs, {
    log: entry => {
      // The updater form keeps every line when several entries arrive before the next render.
      setLines(previous => [...previous, toLine(entry)]);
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
    isVisible: updateService.channel === 'staging',
    lines: [`isEmbeddedLaunch: ${updateService.isEmbeddedLaunch}`, ...lines],
  };
}
