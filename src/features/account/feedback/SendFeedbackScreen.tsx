/*
 * Shows a form for written feedback and the consent to be contacted, and sends both with the
 * feedback type. The form's values are tied to a draft, and the same draft is handed to
 * `useSaveAndClose`, which runs the mutation. The type comes from the navigation parameters and
 * decides which draft and which description are used.
 */
import {useMutation} from '@apollo/client/react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {ClientFeedbackCreateDocument} from '@/api/operations/account/Feedback.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {formDraftRecord, FormPage, useFormDraft, useSaveAndClose} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Form, Icon, ListItem, Text, Toast, XStack} from '@/ui';

import {FeedbackType} from './feedbackType';

const MAX_FEEDBACK_LENGTH = 1000;

/**
 * Both the form's default values and the source of the draft's type. A new field needs an entry
 * here and in the schema below.
 */
const noFeedback = {feedback: '', allowContact: false};
const feedbackDraft = formDraftRecord<typeof noFeedback>('APP_FEEDBACK', {
  feedback: z.string(),
  allowContact: z.boolean(),
});

/** The feedback goes to the app's developers, not to the coach. */
export function SendFeedbackScreen() {
  // The screen can be opened without parameters, and then counts as general app feedback.
  const {feedbackType = FeedbackType.AppFeedback} = useParams('SendFeedbackScreen') ?? {};
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const [createFeedback] = useMutation(ClientFeedbackCreateDocument);
  const methods = useForm({defaultValues: noFeedback});
  // Looked up by feedback type, so text begun for the training tracker doesn't turn up in the
  // general feedback.
  const draft = useFormDraft(methods, feedbackDraft(feedbackType));
  const {isSaving, save} = useSaveAndClose({
    module: 'SendFeedbackScreen',
    failureTitle: t('feedback.submit_error_desc'),
    draft,
  });

  // `handleSubmit` calls this only with valid values, so empty feedback shows the "required"
  // message and never reaches the server. The values go into the input unchanged, so the field
  // names of the form must match those of the mutation.
  const submit = methods.handleSubmit(values =>
    save(() => createFeedback({variables: {input: {...values, feedbackType}}}), {
      // Tracking and the toast belong here and not after the press, so that a failed attempt isn't
      // counted or announced as sent.
      onSaved: () => {
        trackEvent({feature: 'ClientFeedback', action: 'FeedbackFormSubmitted', pageOrScreen: 'SendFeedbackScreen'});
        Toast.show({status: 'success', title: t('client_feedback.feedback_sent')});
      },
    }),
  );

  return (
    <Form methods={methods}>
      <FormPage submitLabel={t('common.submit')} loading={isSaving} onSubmit={() => void submit()}>
        <Text>
          {t(
            feedbackType === FeedbackType.BetaTrainingTrackerFeedback
              ? 'client_feedback.trainingTracker.description'
              : 'client_feedback.description',
          )}
        </Text>
        <XStack ai="center" gap="$8">
          <Icon name="EyeOffIcon" size={16} color="$textSecondary" />
          <Text variant="caption1" color="$textSecondary" flexShrink={1}>
            {t('client_feedback.disclaimer')}
          </Text>
        </XStack>
        <Form.Input
          name="feedback"
          rules={{required: t('client_feedback.required')}}
          multiline
          maxInputLength={MAX_FEEDBACK_LENGTH}
          placeholder={t('client_feedback.write_here')}
        />
        <ListItem
          size="fit"
          px={0}
          showDivider={false}
          title={t('client_feedback.consent')}
          subtitle={t('client_feedback.consent_description')}
          endComponent={<Form.Switch name="allowContact" />}
        />
      </FormPage>
    </Form>
  );
}
