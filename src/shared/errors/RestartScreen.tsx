import {useEffect, useState} from 'react';

import {clearUserData} from '@/core/storage/userRecord';
import {LAST_CRASH_KEY} from '@/core/storageKeys';
import {updates, UpdateTimeouts} from '@/core/updates';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';

import {ErrorScreen} from './ErrorScreen';

/** A crash this soon after the last one has probably the same cause. */
const REPEATED_WITHIN_MS = 10 * 60_000;

/** An update may contain the fix, so wait for it. */
async function restart() {
  await updates.downloadAndReloadOrTimeout(UpdateTimeouts.onAppError).catch(console.error);
  updates.reloadApp();
}

/**
 * Shown when the whole app fails to render. If a restart didn't help, stored data may be the cause, so the user can delete it.
 */
export function RestartScreen({exceptionId}: {exceptionId: string | null}) {
  const {t} = useMobileTranslation();
  const [isRepeated] = useState(() => Date.now() - Number(keyValueStore.get(LAST_CRASH_KEY)) < REPEATED_WITHIN_MS);
  useEffect(() => void keyValueStore.set(LAST_CRASH_KEY, String(Date.now())), []);

  const clearDataAndRestart = () => {
    clearUserData();
    updates.reloadApp();
  };
  return (
    <ErrorScreen
      exceptionId={exceptionId}
      showGoBackButton={false}
      body={isRepeated ? t('error.delete_unfinished_body') : undefined}
      retryLabel={t('restart_app')}
      onPressRetry={() => void restart()}
    >
      {isRepeated && (
        <Button colorVariant="secondary" text={t('error.delete_unfinished')} onPress={clearDataAndRestart} />
      )}
    </ErrorScreen>
  );
}
