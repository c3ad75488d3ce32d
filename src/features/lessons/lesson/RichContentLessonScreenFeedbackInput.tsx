/*
 * Shows the text field and the send button for feedback on a lesson. The hook owns the draft and
 * the sending, so this component keeps no state and only decides when its controls are blocked.
 */
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {Icon, IconButton, XStack} from '@/ui';
import {ButtonsWrapper, MessageInput} from '@/ui/messenger';

import {useLessonFeedback} from './useLessonFeedback';

export function RichContentLessonScreenFeedbackInput({lessonId}: {lessonId: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'rich_lessons'});
  const {t: tMessenger} = useMessengerTranslation();
  const {text, write, isSending, send} = useLessonFeedback(lessonId);
  // Trimming is only for this check: blank text can't be sent, but other text goes to the hook as
  // typed, spaces included.
  const isDisabled = isSending || text.trim() === '';
  return (
    <XStack ai="flex-end">
      <MessageInput
        accessibilityLabel={t('feedback_input_text')}
        placeholder={t('feedback_input_text')}
        value={text}
        onChangeText={write}
        editable={!isSending}
        style={{marginHorizontal: 0}}
      />
      <ButtonsWrapper>
        <IconButton
          icon={<Icon name="SendIcon" color={isDisabled ? '$buttonDisabled' : '$buttonPrimary'} />}
          aria-label={tMessenger('send')}
          loading={isSending}
          disabled={isDisabled}
          hitSlop={15}
          onPress={send}
        />
      </ButtonsWrapper>
    </XStack>
  );
}
