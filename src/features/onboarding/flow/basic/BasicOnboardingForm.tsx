/*
 * Shows a single block of questions, keeps the answers as a draft and sends them in one request.
 * Answers flow from the block into the draft state, and `submit` passes them to `save` after a
 * short pause in tapping. While a save runs, the fields are locked and going back is blocked.
 * After success the draft is removed and `onSubmit` takes the client onwards.
 */
import {useApolloClient} from '@apollo/client/react';
import {usePreventRemove} from '@react-navigation/native';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {z} from 'zod';

import {RequiredOnboardingDocument} from '@/api/operations/onboarding/Onboarding.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useConst} from '@/core/react/useConst';
import {useTimeout} from '@/core/react/useTimeout';
import {userRecord} from '@/core/storage/userRecord';
import {
  checkInQueries,
  CoachFormBlock,
  type FormAnswers,
  type FormBlock,
  useOnboardingMutation,
} from '@/features/coach-forms/engine';
import {useMobileTranslation} from '@/i18n';
import {useCloseWhenDone, usePersistedState, useSaveEach} from '@/shared/form';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Button, FieldLock} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {CoachAvatar} from '../components/CoachAvatar';

/** Debounces repeated taps. */
const DEBOUNCE_MS = 300;

/**
 * A stored draft maps each question id to a list of strings or to null.
 */
const answersSchema = z.record(z.string(), z.array(z.string()).nullable());
const unsentAnswers = userRecord<FormAnswers>('BASIC_ONBOARDING', answersSchema, {}, {expiresAfter: {days: 1}});

interface BasicOnboardingFormProps {
  block: FormBlock;
  coachFormVersionId: string;
  /** Called after the answers are saved. Must open the next screen. */
  onSubmit: () => void;
}

export function BasicOnboardingForm({block, coachFormVersionId, onSubmit}: BasicOnboardingFormProps) {
  const {t} = useMobileTranslation();
  const footerInset = useFooterButtonInset();
  const client = useApolloClient();
  const {submitOnboardingForm} = useOnboardingMutation();
  const {formData, setFormData, setQuestionFormData, isValidChanges, setIsValidChanges, clearDraft} =
    useOnboardingForm(coachFormVersionId);
  const {saving, saved, save} = useSaveEach({
    module: 'BasicOnboardingScreen',
    failureTitle: t('error.submit'),
    changes: checkInQueries,
    once: true,
    // Remembers a lost response if the client opens the form again.
    lockKey: 'BasicOnboardingScreen',
  });
  const isSaved = saved.length > 0;
  // Stays true after success too, so nothing can be edited or sent again while the next screen
  // opens.
  const isSaving = isSaved || saving.length > 0;
  useCloseWhenDone(isSaved, onSubmit);
  const submitTimeout = useTimeout();

  // Going back now would lead to the same questions again.
  usePreventRemove(isSaving && !isSaved, () => undefined);

  // Asks the server whether the answers arrived although the response was lost. Only an explicit
  // `false` counts: a missing profile gives undefined, which must not pass for a saved form.
  const isApplied = async () => {
    const data = await queryUncached(client, RequiredOnboardingDocument, {});
    return data?.me?.profile?.requiredOnboarding === false;
  };
  const submit = () => {
    // Holds the `formData` of the render in which the button was tapped. If the weight is 71 at
    // the tap and 72 is typed during the pause, 71 is sent, and `id` below describes the same
    // answers.
    const send = () => submitOnboardingForm(formData, coachFormVersionId);
    // By content, because changed answers need a new request.
    const id = JSON.stringify(formData);
    // Another tap within the pause replaces the waiting call. The draft is cleared only in
    // `onSaved`, so a failed request leaves the answers in place.
    submitTimeout.run(() => void save(id, send, {isApplied, onSaved: clearDraft}), DEBOUNCE_MS);
  };

  return (
    <KeyboardAvoidingScrollView
      contentContainerStyle={[styles.content, {paddingBottom: footerInset}]}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    >
      <CoachAvatar />
      <FieldLock isLocked={isSaving}>
        <CoachFormBlock
          block={block}
          formData={formData}
          onFormDataChanged={setFormData}
          onQuestionFormDataChanged={setQuestionFormData}
          onFormDataValidityChanged={setIsValidChanges}
        />
      </FieldLock>
      <Button
        text={t('onboarding.form.continue')}
        disabled={!isValidChanges || isSaving}
        loading={isSaving}
        onPress={submit}
      />
    </KeyboardAvoidingScrollView>
  );
}

/** A simple version of the form engine, for a single block. */
function useOnboardingForm(coachFormVersionId: string) {
  // Created once per mount, with the form version as its key. Answers to one version therefore
  // don't fill in another, whose question ids may differ.
  const draft = useConst(() => unsentAnswers(coachFormVersionId));
  const [formData, setFormData] = usePersistedState(draft);
  // Starts as false, so Continue stays disabled until the block reports valid answers, even when a
  // draft was restored.
  const [isValidChanges, setIsValidChanges] = useState(false);
  // Builds on `current` instead of the rendered `formData`, so two questions that change before
  // the next render both keep their values.
  const setQuestionFormData = (questionId: string, values: string[]) =>
    setFormData(current => ({...current, [questionId]: values}));
  return {formData, setFormData, setQuestionFormData, isValidChanges, setIsValidChanges, clearDraft: draft.remove};
}

const styles = StyleSheet.create({content: {flexGrow: 1, paddingHorizontal: 16, paddingTop: 24, gap: 24}});
