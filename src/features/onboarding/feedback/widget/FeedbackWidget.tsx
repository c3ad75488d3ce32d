/*
 * Queries the client's feedback form and shows a reminder card that opens it. The form travels to
 * the screen in the navigation params, together with the coach's initials and avatar, so the
 * screen doesn't query them again.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {FeedbackDocument} from '@/api/operations/surveys/BootcampFeedback.generated';
import {useMobileTranslation} from '@/i18n';
import {ShowWhenIdle} from '@/shared/screen';
import {getInitialsFromName} from '@/ui';

import {getFeedbackBlocks} from '../feedbackForm';
import {FeedbackWidgetReminderCard} from './FeedbackWidgetReminderCard';

/** Visible if the coach has published a feedback form for the client's bootcamp. */
export function FeedbackWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'feedback'});
  const navigation = useNavigation();
  // Neither reads nor writes the cache, so each mount asks the server.
  const {data} = useQuery(FeedbackDocument, {fetchPolicy: 'no-cache'});
  const product = data?.me?.clientPeriod?.product;
  const feedback = product?.bootcamp?.feedback;
  const coach = data?.me?.profile?.coach;
  // Holds initials, not the full name, for the card as well as the screen. `||` also skips an
  // empty display name.
  const coachName = getInitialsFromName(coach?.settings?.displayName || coach?.name || 'Vexia Coach');
  const coachAvatar = coach?.avatar?.thumbnailPath;
  const feedbackName = product?.details?.title ?? '';
  // A form without blocks gets no card, as its screen would render nothing.
  return (
    <ShowWhenIdle>
      {feedback && getFeedbackBlocks(feedback).length > 0 && (
        <FeedbackWidgetReminderCard
          title={t('widget_title', {feedbackName})}
          description={t('widget_description', {feedbackName})}
          buttonText={t('widget_button')}
          coachName={coachName}
          coachAvatar={coachAvatar}
          onPressButton={() => navigation.navigate('FeedbackScreen', {feedback, coachName, coachAvatar})}
        />
      )}
    </ShowWhenIdle>
  );
}
