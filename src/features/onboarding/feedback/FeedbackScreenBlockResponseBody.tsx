/*
 * Shows the outcome of submitting the form. `submitError` alone selects the illustration, the
 * title and the text, so these can't contradict each other.
 */
import {useMobileTranslation} from '@/i18n';
import {Avatar, Illustration, ScrollView, Text, YStack} from '@/ui';
import {ErrorIllustration} from '@/ui/illustrations/ErrorIllustration';

interface FeedbackScreenBlockResponseBodyProps {
  coachName: string;
  coachAvatar?: string | null;
  /**
   * False means success, not "unknown", so render the page only after the request has ended.
   */
  submitError: boolean;
}

export function FeedbackScreenBlockResponseBody({
  coachName,
  coachAvatar,
  submitError,
}: FeedbackScreenBlockResponseBodyProps) {
  const {t} = useMobileTranslation({keyPrefix: 'feedback'});
  // The polite live region lets Android's screen reader announce the outcome without cutting off
  // current speech, as the page appears without a press.
  return (
    <ScrollView f={1} contentContainerStyle={{flexGrow: 1, px: '$16', pt: '$16', pb: 120}}>
      <Avatar size="xl" src={coachAvatar} initials={coachName} />
      <YStack fg={1} ai="center" jc="center" gap="$24" accessibilityLiveRegion="polite">
        {submitError ? <ErrorIllustration /> : <Illustration name="AwardIllustration" />}
        <YStack gap="$8">
          <Text variant="title2" ta="center" accessibilityRole="header">
            {t(submitError ? 'submit_error_title' : 'submit_success_title')}
          </Text>
          <Text color="$textSecondary" ta="center">
            {t(submitError ? 'submit_error_desc' : 'submit_success_desc')}
          </Text>
        </YStack>
      </YStack>
    </ScrollView>
  );
}
