import {useMutation} from '@apollo/client/react';
import {subYears} from 'date-fns';
import {useState} from 'react';

import {UpdateBirthDateMutationDocument} from '@/api/operations/account/PersonalDetails.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {DatePicker, IconButton, Stack, Text} from '@/ui';

import {writeBirthDate} from './birthDate';

export function UpdateDateOfBirthScreen() {
  const {fitnessPackageId, defaultBirthDate, onSave} = useParams('UpdateDateOfBirthScreen');
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const [updateBirthDate] = useMutation(UpdateBirthDateMutationDocument, {context: {isRepeatable: true}});
  const {isSaving, saveAndClose} = useSaveAndClose({module: 'UpdateDateOfBirthScreen'});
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
    <FormPage submitLabel={t('you.update_date_of_birth.save_button')} loading={isSaving} onSubmit={() => void save()}>
      <Text color="$textSecondary">{t('you.update_date_of_birth.use_explainer')}</Text>
      <Stack>
        <DatePicker
          startAdornment={t('you.personalDetails.dateOfBirth')}
          value={birthDate}
          onChange={setBirthDate}
          maximumDate={now}
          defaultValue={subYears(now, 30)}
        />
        {birthDate && (
          // Over the field, not in it: the field is one button, which opens the picker.
          <Stack position="absolute" right={4} top={0} bottom={0} jc="center">
            <IconButton icon="CloseIcon" aria-label={t('common.clear')} onPress={() => setBirthDate(null)} />
          </Stack>
        )}
      </Stack>
    </FormPage>
  );
}
