/*
 * Leads the client through a feedback form page by page and submits the answers after the last
 * question. The answers live in a persisted draft for the form version, and the pager's index
 * selects the block to show; the index just past the last block is the result page. The footer
 * button moves on or starts `useSubmitFeedback`, whose `onEnd` records the outcome and opens the
 * result page. While its stage isn't `idle`, the inputs, the back button and the footer button are
 * locked.
 */
import {useNavigation} from '@react-navigation/native';
import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {FadeInLeft, FadeInRight, FadeOutLeft, FadeOutRight} from 'react-native-reanimated';
import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {userRecord} from '@/core/storage/userRecord';
import {useMobileTranslation} from '@/i18n';
import {usePersistedState, useStepGuard} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {Dialog, FooterButton, YStack} from '@/ui';

import {type FeedbackAnswers, getFeedbackBlocks, isResponseMissing} from './feedbackForm';
import {FeedbackScreenBlockRequestBody} from './FeedbackScreenBlockRequestBody';
import {FeedbackScreenBlockResponseBody} from './FeedbackScreenBlockResponseBody';
import {useSubmitFeedback} from './useSubmitFeedback';

const answersSchema = z.array(z.object({coachFormQuestionId: z.string(), value: z.string()}));
/**
 * The form version's id selects the draft, so answers given to one version don't show up in
 * another. The schema has to follow any change to `FeedbackAnswers`.
 */
const unsentAnswers = userRecord<FeedbackAnswers>('BOOTCAMP_FEEDBACK', answersSchema, [], {expiresAfter: {days: 7}});

/** One page per question, then one with the result of submitting. */
export function FeedbackScreen() {
  const {feedback, coachName, coachAvatar} = useParams('FeedbackScreen');
  const {t} = useMobileTranslation({keyPrefix: 'feedback'});
  const navigation = useNavigation();
  const {screenIndex, isGoingBack, goTo} = usePager();
  const coachFormVersionId = feedback.formVersion?.id ?? '';
  // One draft object for the life of the screen: the saved state, the key of the request and
  // `remove` must all refer to the same record.
  const draft = useConst(() => unsentAnswers(coachFormVersionId));
  const [formData, setFormData] = usePersistedState(draft);
  const [submitError, setSubmitError] = useState(false);

  const blocks = getFeedbackBlocks(feedback);
  const totalScreens = blocks.length;
  // Undefined past the last question. With 3 blocks, indexes 0 to 2 are questions and 3 is the
  // result page.
  const block = blocks[screenIndex];
  // Without blocks, `block` is undefined at index 0 too, but that form hasn't ended.
  const hasEnded = totalScreens > 0 && !block;

  const {stage, submit, stop} = useSubmitFeedback({
    key: draft.key,
    coachFormVersionId,
    formData,
    // A failure keeps the draft for another try. The jump works from any page: a form reopened
    // during its request starts at index 0 and still has to reach the result.
    onEnd: hasFailed => {
      if (!hasFailed) draft.remove();
      setSubmitError(hasFailed);
      goTo(totalScreens);
    },
  });

  // Does nothing once the screen has lost focus, for example on a second press while it closes.
  const leave = () => {
    if (navigation.isFocused()) navigation.goBack();
  };
  const discard = () => {
    draft.remove();
    leave();
  };
  const close = () => {
    // Nothing is left to confirm on the result page. After a failure the draft stays, so closing
    // there doesn't lose the answers.
    if (hasEnded) return leave();
    const wasPending = stage === 'waiting';
    // Don't submit while the confirmation is open.
    if (wasPending) stop();
    Dialog.show({
      variant: 'destructive',
      title: t('confirmation_dialog_title'),
      description: t('confirmation_dialog_description'),
      cancelLabel: t('confirmation_dialog_cancel_button'),
      submitLabel: t('confirmation_dialog_discard_button'),
      onSubmit: discard,
      // Resumes only a submission that was waiting before the dialog. The delay then starts again
      // from zero.
      onCancel: () => wasPending && submit(),
    });
  };

  // After a failure, the user can go back and submit again.
  const canGoBack = screenIndex > 0 && (!hasEnded || submitError);
  useHeaderButton(
    'left',
    canGoBack && {
      icon: 'ChevronLeftIcon',
      label: 'back',
      disabled: stage !== 'idle',
      // From the result page of a failed submission, this leads to the last question: with 3
      // questions, from 3 to 2.
      onPress: () => goTo(screenIndex - 1),
    },
  );
  // Stays enabled during the delay, when the submission can still be stopped, but not once the
  // request is out.
  useHeaderButton('right', {icon: 'CloseIcon', label: 'close', disabled: stage === 'sending', onPress: close});

  // With 3 questions, pages 0 and 1 go on, page 2 submits and page 3 leaves. Submitting doesn't
  // change the page itself; `onEnd` does.
  const onSubmit = () => {
    if (hasEnded) leave();
    else if (screenIndex === totalScreens - 1) submit();
    else goTo(screenIndex + 1);
  };

  // Must stay below the hooks, which have to run in the same order on each render.
  if (totalScreens === 0) return null;
  // The `key` remounts the animated view when the index changes, which is what triggers its exit
  // and enter animations.
  return (
    <YStack f={1} bg="$surfacePrimary" overflow="hidden">
      <Animated.View
        key={screenIndex}
        entering={(isGoingBack ? FadeInLeft : FadeInRight).duration(200)}
        exiting={(isGoingBack ? FadeOutRight : FadeOutLeft).duration(200)}
        style={styles.page}
      >
        {block ? (
          <FeedbackScreenBlockRequestBody
            coachName={coachName}
            coachAvatar={coachAvatar}
            block={block}
            formData={formData}
            setFormData={setFormData}
            isLocked={stage !== 'idle'}
          />
        ) : (
          <FeedbackScreenBlockResponseBody coachName={coachName} coachAvatar={coachAvatar} submitError={submitError} />
        )}
      </Animated.View>
      <FeedbackScreenBlockFooter
        screenIndex={screenIndex}
        totalScreens={totalScreens}
        isDisabled={block !== undefined && isResponseMissing(block, formData)}
        isSubmitting={stage !== 'idle'}
        onSubmit={onSubmit}
      />
    </YStack>
  );
}

/**
 * Holds the page index and the direction of the last move. The index isn't checked, so callers
 * must stay between 0 and the number of questions.
 */
function usePager() {
  const [screenIndex, setScreenIndex] = useState(0);
  const [isGoingBack, setIsGoingBack] = useState(false);
  const goTo = (index: number) => {
    setIsGoingBack(index < screenIndex);
    // The old page needs the new direction for its exit animation, so render it once more first.
    requestAnimationFrame(() => setScreenIndex(index));
  };
  return {screenIndex, isGoingBack, goTo};
}

interface FeedbackScreenBlockFooterProps {
  screenIndex: number;
  /** Number of questions. The result page comes after them. */
  totalScreens: number;
  isDisabled: boolean;
  isSubmitting: boolean;
  onSubmit: () => void;
}

function FeedbackScreenBlockFooter({
  screenIndex,
  totalScreens,
  isDisabled,
  isSubmitting,
  onSubmit,
}: FeedbackScreenBlockFooterProps) {
  const {t} = useMobileTranslation({keyPrefix: 'feedback'});
  // With 3 questions, pages 0 and 1 say continue, 2 says submit and 3 says close. A form with a
  // single question starts with submit.
  const getButtonText = () => {
    if (screenIndex === totalScreens) return t('close_button');
    return screenIndex === totalScreens - 1 ? t('submit_button') : t('continue_button');
  };
  const guarded = useStepGuard(screenIndex, () => {
    // Confirms the press, not the delivery: it also runs for continue and close, and before a
    // request is sent.
    void notificationAsync(NotificationFeedbackType.Success);
    onSubmit();
  });
  return (
    <FooterButton text={getButtonText()} disabled={isDisabled || isSubmitting} loading={isSubmitting} {...guarded} />
  );
}

const styles = StyleSheet.create({page: {flex: 1}});
