/*
 * Lets a new client choose a goal and opens the form that belongs to it. The screen owns the query
 * and the selected id, while the picker only displays the forms and reports a selection. The form
 * is looked up again on each render, and both the picker and the continue button depend on the
 * result of that lookup.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {
  OnboardingScreen_FormsDocument,
  type OnboardingScreen_FormsQuery,
} from '@/api/operations/onboarding/Onboarding.generated';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';
import {FooterButton, RadioGroup, ScrollView, Text, YStack} from '@/ui';

import {CoachAvatar} from './components/CoachAvatar';
import {CoachPage} from './components/CoachPage';

type CoachForms = NonNullable<
  NonNullable<NonNullable<OnboardingScreen_FormsQuery['me']>['profile']>['onboardingForms']
>;

/** The client selects a goal, each of which has its own form. */
export function OnboardingScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding'});
  const navigation = useNavigation();
  const {data, error, networkStatus, refetch} = useQuery(OnboardingScreen_FormsDocument);
  // Keeps the id rather than the form, so new query data can't leave an outdated form selected.
  const [onboardingFormSelected, setOnboardingFormSelected] = useState('');
  const coachForms = data?.me?.profile?.onboardingForms ?? [];
  // The coach may have removed the form in the meantime.
  const selectedForm = coachForms.find(({form}) => form?.id === onboardingFormSelected)?.form;

  // Checks the list first, so forms that are loaded stay on screen whatever the state of the
  // query.
  if (coachForms.length === 0) {
    // Statuses below `ready` belong to a request in flight.
    if (networkStatus < NetworkStatus.ready) return <CenteredActivityIndicator />;
    // Covers two cases: a failed query, where the error decides the text, and a successful one
    // without forms, which gets its own message. The retry swallows its rejection because the
    // failure already shows through `error`.
    return (
      <ErrorScreen
        error={error}
        module="onboarding"
        body={error ? undefined : t('no_forms')}
        onPressRetry={() => void refetch().catch(() => undefined)}
      />
    );
  }

  // If the selected form is gone, the picker gets an empty id and the button is disabled until the
  // client selects another. The form's own locale goes along with its id.
  return (
    <CoachPage>
      <YStack px="$24" pt="$16" gap="$8">
        <Text variant="title1" ta="center" accessibilityRole="header">
          {t('get_started')}
        </Text>
        <CoachAvatar />
      </YStack>
      <OnboardingFormPicker
        coachForms={coachForms}
        onboardingFormSelected={selectedForm?.id ?? ''}
        setOnboardingFormSelected={setOnboardingFormSelected}
      />
      <FooterButton
        text={t('form.continue')}
        disabled={!selectedForm}
        onPress={() =>
          selectedForm &&
          navigation.navigate('OnboardingFormScreen', {formId: selectedForm.id, locale: selectedForm.locale})
        }
      />
    </CoachPage>
  );
}

interface OnboardingFormPickerProps {
  coachForms: CoachForms;
  /** Id of the selected form, or empty. */
  onboardingFormSelected: string;
  /**
   * Gets the id of the form, not the goal that the item shows.
   */
  setOnboardingFormSelected: (formId: string) => void;
}

/**
 * Entries without a form are skipped, as they have no id to select. The goal is only the label, so
 * two forms with the same goal remain separate choices.
 */
function OnboardingFormPicker({
  coachForms,
  onboardingFormSelected,
  setOnboardingFormSelected,
}: OnboardingFormPickerProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.onboarding_form_picker'});
  return (
    <YStack f={1} pt="$24" gap="$16">
      <YStack px="$24" gap="$4">
        <Text variant="title2" accessibilityRole="header">
          {t('title')}
        </Text>
        <Text color="$textSecondary">{t('description')}</Text>
      </YStack>
      <ScrollView f={1} contentContainerStyle={{px: '$24', pb: 120}}>
        <RadioGroup
          value={onboardingFormSelected}
          onChange={setOnboardingFormSelected}
          accessibilityLabel={t('description')}
        >
          {coachForms.map(
            ({form, coachFormOnboardingData}) =>
              form && (
                <RadioGroup.Item key={form.id} value={form.id} label={coachFormOnboardingData?.clientGoal ?? ''} />
              ),
          )}
        </RadioGroup>
      </ScrollView>
    </YStack>
  );
}
