/*
 * Edits the first and last name of a profile. Both fields start from the route parameters and live
 * in local state until submit sends them together in one mutation, followed by the route's onSave.
 * Submitting is disabled while either name is blank.
 */
import {useMutation} from '@apollo/client/react';
import {useState} from 'react';

import {UpdateNameMutationDocument} from '@/api/operations/account/PersonalDetails.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Input} from '@/ui';

export function UpdateNameScreen() {
  const {profileId, defaultFirstName = '', defaultLastName = '', onSave} = useParams('UpdateNameScreen');
  const {t} = useMobileTranslation({keyPrefix: 'you.update_name'});
  const {trackEvent} = useAnalyticsTracker();
  const [updateName] = useMutation(UpdateNameMutationDocument, {context: {canRetry: true}});
  const {isSaving, save} = useSaveAndClose({module: 'UpdateNameScreen'});
  const [firstName, setFirstName] = useState(defaultFirstName);
  const [lastName, setLastName] = useState(defaultLastName);

  const submit = () =>
    save(async () => {
      trackEvent({feature: 'Settings', action: 'SaveNewName', pageOrScreen: 'UpdateNameScreen', source: 'SaveButton'});
      // Names are sent exactly as typed, because trimming is used just for the blank check on the
      // button. "  Lund" passes that check and is stored with its two leading spaces. A rejection
      // here skips onSave, so the caller isn't told about a name that wasn't saved.
      await updateName({variables: {data: {profile: {id: profileId, firstName, lastName}}}});
      await onSave?.();
    });

  return (
    <FormPage
      submitLabel={t('save_button')}
      disabled={!firstName.trim() || !lastName.trim()}
      loading={isSaving}
      onSubmit={() => void submit()}
    >
      <Input
        label={t('first_name_label')}
        value={firstName}
        onChangeText={setFirstName}
        autoComplete="given-name"
        autoCapitalize="words"
      />
      <Input
        label={t('last_name_label')}
        value={lastName}
        onChangeText={setLastName}
        autoComplete="family-name"
        autoCapitalize="words"
      />
    </FormPage>
  );
}
