import {useNavigation} from '@react-navigation/native';
import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {useEffectEvent, useLayoutEffect, useState} from 'react';
import {Keyboard, StyleSheet} from 'react-native';
import Animated, {FadeInRight, FadeOutLeft} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {Dialog, FooterButton, IconButton, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {type FeedbackAnswers, getFeedbackBlocks, isAnswerMissing} from './feedbackForm';
import {FeedbackScreenBlockRequestBody} from './FeedbackScreenBlockRequestBody';
import {FeedbackScreenBlockResponseBody} from './FeedbackScreenBlockResponseBody';
import {useFeedbackDelivery} from './useFeedbackDelivery';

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
      onCancel: () => wasWaiting && submit(formData),
    });
  };

  useHeader({
    // After a failure too: the answers are still there, and can be sent again.
    onBack: screenIndex > 0 && (!hasEnded || submitError) ? () => setScreenIndex(screenIndex - 1) : undefined,
    onClose: close,
    isBackLocked: stage !== 'idle',
    isCloseLocked: stage === 'sending',
  });

  const goOn = () => {
    void notificationAsync(NotificationFeedbackType.Success);
    if (hasEnded) leave();
    else if (screenIndex === totalScreens - 1) submit(formData);
    else setScreenIndex(screenIndex + 1);
  };

  if (totalScreens === 0) return null;
  const person = {coachName, coachAvatar};
  return (
    <YStack f={1} bg="$surfacePrimary" overflow="hidden">
      <Animated.View
        key={screenIndex}
        entering={FadeInRight.duration(200)}
        exiting={FadeOutLeft.duration(200)}
        style={styles.page}
      >
        {block ? (
          <FeedbackScreenBlockRequestBody {...person} block={block} formData={formData} setFormData={setFormData} />
        ) : (
          <FeedbackScreenBlockResponseBody {...person} submitError={submitError} />
        )}
      </Animated.View>
      <FooterButton
        text={t(hasEnded ? 'close_button' : screenIndex === totalScreens - 1 ? 'submit_button' : 'continue_button')}
        disabled={stage !== 'idle' || (block && isAnswerMissing(block, formData))}
        loading={stage !== 'idle'}
        onPress={goOn}
      />
    </YStack>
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
