import {useMutation} from '@apollo/client/react';
import {type RouteProp, useRoute} from '@react-navigation/native';
import {subYears} from 'date-fns';
import {useState} from 'react';

import {UpdateBirthDateMutationDocument} from '@/api/operations/account/PersonalDetails.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import type {AppRoutes} from '@/shared/navigation';
import {DatePicker, IconButton, Stack, Text} from '@/ui';

import {writeBirthDate} from './birthDate';
import {EditingScreen} from './EditingScreen';
import {useSaveAndClose} from './useSaveAndClose';

export function UpdateDateOfBirthScreen() {
  const {fitnessPackageId, defaultBirthDate, onSave} =
    useRoute<RouteProp<AppRoutes, 'UpdateDateOfBirthScreen'>>().params;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const [updateBirthDate] = useMutation(UpdateBirthDateMutationDocument);
  const {isSaving, saveAndClose} = useSaveAndClose();
  const [now] = useState(() => new Date());
  const [birthDate, setBirthDate] = useState(defaultBirthDate ?? null);

  const save = () =>
    saveAndClose(async () => {
      trackEvent({
        feature: 'Settings',
        action: 'SaveNewDateOfBirth',
        pageOrScreen: 'UpdateDateOfBirthScreen',
        source: 'SaveButton',
      });
      await updateBirthDate({
        variables: {data: {fitnessPackage: {id: fitnessPackageId, profileData: {body: writeBirthDate(birthDate)}}}},
      });
      await onSave?.();
    });

  return (
    <EditingScreen saveLabel={t('you.update_date_of_birth.save_button')} loading={isSaving} onSave={() => void save()}>
      <Text color="$textSecondary">{t('you.update_date_of_birth.use_explainer')}</Text>
      <Stack>
        <DatePicker value={birthDate} onChange={setBirthDate} maximumDate={now} defaultValue={subYears(now, 30)} />
        {birthDate && (
          // Over the field, not in it: the field is one button, which opens the picker.
          <Stack position="absolute" right={4} top={0} bottom={0} jc="center">
            <IconButton icon="CloseIcon" aria-label={t('common.clear')} onPress={() => setBirthDate(null)} />
          </Stack>
        )}
      </Stack>
    </EditingScreen>
  );
}
