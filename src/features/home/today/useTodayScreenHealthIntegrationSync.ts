/*
 * Starts a sync on focus and on foreground, and announces imports through a shared atom. A count
 * above zero becomes a toast once Today is focused, and is then set back to zero.
 */
import {useIsFocused} from '@react-navigation/native';
import {useAtom} from 'jotai';
import {useEffect} from 'react';

import {useAppStateEffect} from '@/core/useAppStateEffect';
import {importedActivitiesCountAtom, useHealthIntegration} from '@/features/activities';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

/** Syncs health data whenever the user opens Today or returns to the app. */
export function useTodayScreenHealthIntegrationSync() {
  const isFocused = useIsFocused();
  const {sync} = useHealthIntegration();
  const [importedCount, setImportedCount] = useAtom(importedActivitiesCountAtom);
  const {t} = useMobileTranslation();

  // Returning to the app doesn't change the focused screen, so the effect below wouldn't run for
  // it.
  useAppStateEffect({onForeground: sync});
  useEffect(() => {
    if (isFocused) sync();
  }, [isFocused, sync]);

  useEffect(() => {
    // A count that arrives while another screen is in front stays in the atom until Today is
    // focused.
    if (!isFocused || importedCount === 0) return;
    Toast.show({status: 'info', title: t('integration.activity_imported', {count: importedCount})});
    setImportedCount(0);
  }, [isFocused, importedCount, setImportedCount, t]);
}
