/*
 * Shows the native version, followed by the short commit hash if the build has one.
 */
import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

/** Which build of the app is running. */
export function SettingsScreenVersionNumber() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // `fedcba9876` becomes `(fedcba9)`; a missing hash gives no parentheses.
  const commit = AppEnv.gitCommitSha ? `(${AppEnv.gitCommitSha.slice(0, 7)})` : '';
  return (
    <Text ta="center" color="$textTertiary" selectable>
      {t('version', {versionNumber: `${AppEnv.nativeVersion} ${commit}`})}
    </Text>
  );
}
