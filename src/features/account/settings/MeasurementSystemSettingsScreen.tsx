import {useMutation} from '@apollo/client/react';

import {MeasurementSystemSettingsScreen_UpdateDocument} from '@/api/operations/account/Settings.generated';
import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Select, Toast} from '@/ui';

import {SettingsScrollView} from './SettingsScrollView';

export function MeasurementSystemSettingsScreen() {
  const {measurementSystem, profileId} = useProfile();
  const {t} = useMobileTranslation();
  const [update] = useMutation(MeasurementSystemSettingsScreen_UpdateDocument, {
    context: {isRepeatable: true, inTurn: 'measurementSystem'},
  });

  const select = (system: MeasurementSystem) => {
    update({
      variables: {settings: {measurementSystem: system}},
      // Every screen shows the new units before the server has answered.
      optimisticResponse: {
        profileUpdateSettings: {
          __typename: 'UpdateSettingsPayload',
          profile: {
            __typename: 'Profile',
            id: profileId,
            settings: {__typename: 'ProfileSettings', measurementSystem: system},
          },
        },
      },
    }).catch(() => Toast.show({status: 'error', title: t('error.something_went_wrong')}));
  };

  return (
    <SettingsScrollView>
      <Select
        variant="inline"
        value={measurementSystem}
        onChange={select}
        options={[
          {value: MeasurementSystem.Metric, label: t('profile.Settings.Measurement System.Metric')},
          {value: MeasurementSystem.Imperial, label: t('profile.Settings.Measurement System.Imperial')},
        ]}
      />
    </SettingsScrollView>
  );
}
