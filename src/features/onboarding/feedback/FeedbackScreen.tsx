import {useNavigation} from '@react-navigation/native';
import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {useEffectEvent, useLayoutEffect, useState} from 'react';
import {Keyboard, StyleSheet} from 'react-native';
import Animated, {FadeInRight, FadeOutLeft} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {useDelay, useParams} from '@/shared/navigation';
import {Dialog, FooterButton, IconButton, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {type FeedbackAnswers, getFeedbackBlocks, isAnswerMissing} from './feedbackForm';
import {FeedbackScreenBlockRequestBody} from './FeedbackScreenBlockRequestBody';
import {FeedbackScreenBlockResponseBody} from './FeedbackScreenBlockResponseBody';
import {useFeedbackDelivery} from './useFeedbackDelivery';

/** A second press of "Continue" must not pass or send a page that nobody has seen. */
const PAGE_COMES_IN_MS = 400;

/** Asks how the bootcamp went: a page for each question, then one that says whether the answers have arrived. */
export function FeedbackScreen() {
  const {feedback, coachName, coachAvatar} = useParams('FeedbackScreen');
  const {t} = useMobileTranslation({keyPrefix: 'feedback'});
  const navigation = useNavigation();
  const [screenIndex, setScreenIndex] = useState(0);
  const [formData, setFormData] = useState<FeedbackAnswers>([]);
  const [submitError, setSubmitError] = useState(false);

  const blocks = getFeedbackBlocks(feedback);
  const totalScreens = blocks.length;
  const block = blocks[screenIndex];
  const hasEnded = totalScreens > 0 && !block;

  const {stage, submit, stop} = useFeedbackDelivery({
    coachFormVersionId: feedback.formVersion?.id ?? '',
    formData,
    onEnd: hasFailed => {
      setSubmitError(hasFailed);
      setScreenIndex(totalScreens);
    },
  });

  const leave = () => {
    if (navigation.isFocused()) navigation.goBack();
  };
  const close = () => {
    if (hasEnded) return leave();
    const wasWaiting = stage === 'waiting';
    // Nothing goes out while the client is asked whether it shall.
    if (wasWaiting) stop();
    Dialog.show({
      variant: 'destructive',
      title: t('confirmation_dialog_title'),
      description: t('confirmation_dialog_description'),
      cancelLabel: t('confirmation_dialog_cancel_button'),
      submitLabel: t('confirmation_dialog_discard_button'),
      onSubmit: leave,
      onCancel: () => wasWaiting && submit(),
    });
  };

  useHeader({
    // After a failure too: the answers are still there, and can be sent again.
    onBack: screenIndex > 0 && (!hasEnded || submitError) ? () => setScreenIndex(screenIndex - 1) : undefined,
    onClose: close,
    isBackLocked: stage !== 'idle',
    isCloseLocked: stage === 'sending',
  });

  const onSubmit = () => {
    if (hasEnded) leave();
    else if (screenIndex === totalScreens - 1) submit();
    else setScreenIndex(screenIndex + 1);
  };

  if (totalScreens === 0) return null;
  return (
    <YStack f={1} bg="$surfacePrimary" overflow="hidden">
      <Animated.View
        key={screenIndex}
        entering={FadeInRight.duration(200)}
        exiting={FadeOutLeft.duration(200)}
        style={styles.page}
      >
        {block ? (
          <FeedbackScreenBlockRequestBody
            coachName={coachName}
            coachAvatar={coachAvatar}
            block={block}
            formData={formData}
            setFormData={setFormData}
          />
        ) : (
          <FeedbackScreenBlockResponseBody coachName={coachName} coachAvatar={coachAvatar} submitError={submitError} />
        )}
      </Animated.View>
      <FeedbackScreenBlockFooter
        screenIndex={screenIndex}
        totalScreens={totalScreens}
        isDisabled={block !== undefined && isAnswerMissing(block, formData)}
        isSubmitting={stage !== 'idle'}
        onSubmit={onSubmit}
      />
    </YStack>
  );
}

interface FeedbackScreenBlockFooterProps {
  screenIndex: number;
  /** Of questions: the last page, which asks nothing, comes after them. */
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
  const getButtonText = () => {
    if (screenIndex === totalScreens) return t('close_button');
    return screenIndex === totalScreens - 1 ? t('submit_button') : t('continue_button');
  };
  const isPageThere = useDelay(PAGE_COMES_IN_MS, screenIndex);
  const isComingIn = screenIndex > 0 && !isPageThere;
  const press = () => {
    if (isComingIn) return;
    void notificationAsync(NotificationFeedbackType.Success);
    onSubmit();
  };
  return (
    <FooterButton
      text={getButtonText()}
      disabled={isDisabled || isSubmitting}
      // Without the look of a disabled button, which would flicker with each page.
      pointerEvents={isComingIn ? 'none' : 'auto'}
      loading={isSubmitting}
      onPress={press}
    />
  );
}

interface HeaderOptions {
  /** Without it there is no way back. */
  onBack?: () => void;
  onClose: () => void;
  isBackLocked: boolean;
  isCloseLocked: boolean;
}

function useHeader({onBack, onClose, isBackLocked, isCloseLocked}: HeaderOptions) {
  const navigation = useNavigation();
  const hasBack = onBack !== undefined;
  const goBack = useEffectEvent(() => onBack?.());
  const close = useEffectEvent(onClose);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () =>
        hasBack && (
          <IconButton
            icon="ChevronLeftIcon"
            ml="$8"
            disabled={isBackLocked}
            onPressIn={Keyboard.dismiss}
            onPress={() => goBack()}
            {...getAccessibilityProps('button', 'back')}
          />
        ),
      headerRight: () => (
        <IconButton
          icon="CloseIcon"
          mr="$8"
          disabled={isCloseLocked}
          onPress={() => close()}
          {...getAccessibilityProps('button', 'close')}
        />
      ),
    });
  }, [navigation, hasBack, isBackLocked, isCloseLocked]);
}

const styles = StyleSheet.create({page: {flex: 1}});
