/*
 * Lets the user pick or clear a date of birth and saves it in the profile data of a fitness
 * package. The choice lives in local state, starting from the route's default. On submit it goes
 * through toBirthDateInput into the mutation, and the route's onSave runs after the mutation has
 * resolved.
 */
import {useMutation} from '@apollo/client/react';
import {subYears} from 'date-fns';
import {useState} from 'react';

import {UpdateBirthDateMutationDocument} from '@/api/operations/account/PersonalDetails.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {DatePicker, Text} from '@/ui';

import {toBirthDateInput} from './birthDate';

export function UpdateDateOfBirthScreen() {
  const {fitnessPackageId, defaultBirthDate, onSave} = useParams('UpdateDateOfBirthScreen');
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const [updateBirthDate] = useMutation(UpdateBirthDateMutationDocument, {context: {canRetry: true}});
  const {isSaving, save} = useSaveAndClose({module: 'UpdateDateOfBirthScreen'});
  const now = useNow();
  // Null stands for "no date". Clearing the picker sets it too, and submitting it sends null for
  // the date, the month and the year.
  const [birthDate, setBirthDate] = useState(defaultBirthDate ?? null);

  const submit = () =>
    save(async () => {
      trackEvent({
        feature: 'Settings',
        action: 'SaveNewDateOfBirth',
        pageOrScreen: 'UpdateDateOfBirthScreen',
        source: 'SaveButton',
      });
      // Must be awaited: if it rejects, the callback ends here and onSave doesn't run for a date
      // that wasn't saved.
      await updateBirthDate({
        variables: {data: {fitnessPackage: {id: fitnessPackageId, profileData: {body: toBirthDateInput(birthDate)}}}},
      });
      await onSave?.();
    });

  return (
    <FormPage submitLabel={t('you.update_date_of_birth.save_button')} loading={isSaving} onSubmit={() => void submit()}>
      <Text color="$textSecondary">{t('you.update_date_of_birth.use_explainer')}</Text>
      <DatePicker
        startAdornment={t('you.personalDetails.dateOfBirth')}
        value={birthDate}
        onChange={setBirthDate}
        onClear={() => setBirthDate(null)}
        maximumDate={now}
        defaultValue={subYears(now, 30)}
      />
    </FormPage>
  );
}
