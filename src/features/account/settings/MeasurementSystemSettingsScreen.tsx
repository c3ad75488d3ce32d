/*
 * Lets the user pick metric or imperial units. The selected value comes straight from the profile
 * and a choice goes straight to the settings hook, so this component holds no state between the
 * two.
 */
import {MeasurementSystemSettingsScreen_UpdateDocument} from '@/api/operations/account/Settings.generated';
import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Select} from '@/ui';

import {SettingsScrollView} from './SettingsScrollView';
import {useSettingsUpdate} from './useSettingsUpdate';

export function MeasurementSystemSettingsScreen() {
  const {measurementSystem} = useProfile();
  const {t} = useMobileTranslation({keyPrefix: 'profile.Settings.Measurement System'});
  // The update contains just `measurementSystem`, so other settings are not part of the request.
  const {updateSettings} = useSettingsUpdate(MeasurementSystemSettingsScreen_UpdateDocument);
  return (
    <SettingsScrollView>
      <Select
        variant="inline"
        value={measurementSystem}
        onChange={system => updateSettings({measurementSystem: system})}
        options={[
          {value: MeasurementSystem.Metric, label: t('Metric')},
          {value: MeasurementSystem.Imperial, label: t('Imperial')},
        ]}
      />
    </SettingsScrollView>
  );
}
