/*
 * Lays out the message composer: suggestions, attachments, option buttons, text field, send button
 * and memo panel. Input flows into the draft through change and comes back through useDraft, so
 * the parts need no callbacks to learn of each other's input. Sending turns the draft's content,
 * or a finished recording, into an outgoing message. What this code holds itself is which panel is
 * open and whether the option buttons are expanded.
 */
import {memo, useEffect, useState} from 'react';

import type {ChatInputMobile_ProfileFragment} from '@/api/operations/messenger/Conversation.generated';
import {ChatAiSuggestionsStatus} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMessengerTranslation} from '@/i18n';
import {AttachmentsPreview} from '@/shared/media';
import {VideoRecorder} from '@/shared/media/VideoRecorder';
import {CenteredActivityIndicator} from '@/shared/screen';
import {countGraphemes, Stack, XStack} from '@/ui';
import {ButtonsWrapper, inputStyles, MessageInput} from '@/ui/messenger';

import {ChatAiAssistant} from '../coach/ChatAiAssistant';
import {useConversation} from '../model/ConversationContext';
import {type DraftStore, openDraft, useDraft} from '../model/draft';
import {SendButton} from './buttons';
import {ComposerOptions, type Panel} from './ComposerOptions';
import {MemoPanel} from './MemoPanel';
import {MessageCharacterCounter} from './MessageCharacterCounter';
import {toMemoMessage, toOutgoingMessage, toVideoMessage, withMedia, withoutMedia, withSuggestion} from './outgoing';
import {useSendMessage} from './useSendMessage';

/** For clients, in graphemes. */
const MAX_LENGTH = 1500;
/**
 * Serves twice: as the count from which the remaining characters are shown, and as the UTF-16
 * length below which counting is skipped.
 */
const WARNING_AT = 1480;

interface ComposerProps {
  profile: ChatInputMobile_ProfileFragment;
}

/** All input is stored in the conversation's draft. */
export const ChatInputMobile = memo(function ChatInputMobile({profile}: ComposerProps) {
  const {id: profileId, settings, hasBeenActive, hasMessages} = profile;
  const {isCoach} = useConversation();
  const {chatAiAssistant} = useCoachFeatures();
  // The draft belongs to the profile and not to this component, so two composers for one profile
  // share it.
  const draft = openDraft(profileId);
  const attachment = useDraft(profileId, fields => fields.attachment);
  const queuedMedia = useDraft(profileId, fields => fields.queuedMedia);
  const {panel, setPanel, togglePanel} = usePanel(draft);
  const [isExpanded, setIsExpanded] = useState(true);
  const expand = () => setIsExpanded(true);
  const {send, trackTyping} = useSendMessage(profileId);
  // Clients can't write before their coaching begins.
  const isDisabled = !isCoach && !hasBeenActive && !hasMessages;

  // The second argument names the draft fields that are emptied with this message. memoUri isn't
  // among them, so a recorded memo stays when text is sent.
  const sendDraft = () => void send(toOutgoingMessage(draft.read()), {text: '', attachment: null, suggestion: null});
  // Empties the memo alone; typed text and attachments remain for a message of their own.
  const sendMemo = (uri: string) => void send(toMemoMessage(uri), {memoUri: null});
  // A recording can end long after the last render, so the draft is read here, at the time of the
  // call. The video was never in the draft, which is why sending it directly empties nothing.
  const sendVideo = (uri: string) => {
    const video = toVideoMessage(uri);
    // Another message is being sent. Add the video to the draft, to be sent separately.
    if (draft.read().sending && video.attachment) draft.change(withMedia(draft.read(), video.attachment));
    else void send(video, {});
  };

  // A disabled composer stays visible but dimmed. pointerEvents stops touches, aria-hidden hides
  // it from screen readers, and inert also keeps keyboard focus out on the web.
  return (
    <Stack
      opacity={isDisabled ? 0.6 : 1}
      pointerEvents={isDisabled ? 'none' : 'auto'}
      aria-hidden={isDisabled}
      {...{inert: isDisabled}}
    >
      {isCoach && chatAiAssistant && settings?.chatAISuggestionsStatus === ChatAiSuggestionsStatus.Accepted && (
        <ChatAiAssistant
          profileId={profileId}
          onUserMessage={copied => draft.change(withSuggestion(draft.read(), copied))}
        />
      )}
      {panel === 'video' && (
        <VideoRecorder onClose={() => setPanel(draft.read().memoUri ? 'audio' : null)} onFinishRecording={sendVideo} />
      )}
      {attachment && (
        <AttachmentsPreview
          sources={[attachment, ...queuedMedia]}
          onRemove={media => draft.change(withoutMedia(draft.read(), media))}
        />
      )}
      <XStack style={inputStyles.inputs}>
        <ComposerOptions
          profileId={profileId}
          hasImages={isCoach || settings?.chatImagesEnabled === true}
          hasAudio={isCoach || settings?.chatAudioEnabled === true}
          hasVideo={isCoach || settings?.chatVideoEnabled === true}
          panel={panel}
          togglePanel={togglePanel}
          isExpanded={isExpanded}
          onExpand={expand}
        />
        <Field
          profileId={profileId}
          isDisabled={isDisabled}
          onFocus={() => setIsExpanded(false)}
          onBlur={expand}
          onKeyPress={trackTyping}
        />
        <SendArea profileId={profileId} hasLimit={!isCoach} onSend={sendDraft} />
      </XStack>
      <MemoPanel profileId={profileId} isOpen={panel === 'audio'} onSend={sendMemo} />
    </Stack>
  );
});

/** Opens the memo panel when a memo is recorded or couldn't be sent, and closes it when the memo is being sent. */
function usePanel({read, onChange}: DraftStore) {
  // A memo left in the draft from an earlier visit opens the panel on the first render, as
  // onChange reports later changes only.
  const [panel, setPanel] = useState<Panel | null>(() => (read().memoUri ? 'audio' : null));
  useEffect(
    () =>
      onChange(({memoUri, sending}, before) => {
        // Without this check, each typed character would reopen a panel that the user has closed
        // while keeping the memo.
        if (memoUri === before.memoUri) return;
        // A panel that is already open stays, so a memo returning after a failure doesn't close
        // the video recorder. In the other direction, a memo that goes from "a" to null closes the
        // panel only if "a" is what is being sent; after discarding it, the user can record again.
        if (memoUri) setPanel(open => open ?? 'audio');
        else if (sending?.memoUri === before.memoUri) setPanel(open => (open === 'audio' ? null : open));
      }),
    [onChange],
  );
  // Pressing the open panel's button closes it; pressing the other one switches directly, so the
  // two are never open together.
  const togglePanel = (pressed: Panel) => setPanel(open => (open === pressed ? null : pressed));
  return {panel, setPanel, togglePanel};
}

interface FieldProps {
  profileId: string;
  isDisabled: boolean;
  onFocus: () => void;
  onBlur: () => void;
  onKeyPress: (key: string) => void;
}

function Field({profileId, isDisabled, onFocus, onBlur, onKeyPress}: FieldProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const text = useDraft(profileId, fields => fields.text);
  // Whitespace counts as cleared text for the suggestion, but is stored as typed so that the field
  // doesn't fight the user.
  const changeText = (next: string) => {
    // Collapses the options even if they were expanded after the field got focus, when no new
    // focus event comes.
    onFocus();
    // Clearing the text also discards the copied suggestion.
    openDraft(profileId).change(next.trim() ? {text: next} : {text: next, suggestion: null});
  };
  return (
    <MessageInput
      testID="ChatTextInput"
      accessibilityLabel={t('write_message')}
      placeholder={t('type_here')}
      value={text}
      editable={!isDisabled}
      onChangeText={changeText}
      onKeyPress={({nativeEvent}) => onKeyPress(nativeEvent.key)}
      onFocus={onFocus}
      onBlur={onBlur}
    />
  );
}

interface SendAreaProps {
  profileId: string;
  hasLimit: boolean;
  onSend: () => void;
}

// A text never has more graphemes than UTF-16 units, so short texts needn't be counted.
const countNearLimit = (text: string) => (text.length < WARNING_AT ? 0 : countGraphemes(text));

function SendArea({profileId, hasLimit, onSend}: SendAreaProps) {
  // Whitespace alone can't be sent, whereas an attachment needs no text.
  const hasContent = useDraft(profileId, ({text, attachment}) => text.trim() !== '' || attachment !== null);
  const isSending = useDraft(profileId, ({sending}) => sending !== null);
  const isUploading = useDraft(profileId, fields => fields.isUploading);
  // 400 thumbs-up emoji with a skin tone have 1600 UTF-16 units, so they are counted and give 400,
  // still below the warning. A text of 1000 units gives 0 without counting.
  const length = useDraft(profileId, ({text}) => (hasLimit ? countNearLimit(text) : 0));
  // Checked first, so that the indicator takes the button's place during an upload even if there
  // is text to send.
  if (isUploading) {
    return (
      <ButtonsWrapper flexDirection="column" marginHorizontal={5}>
        {/* Same width as the button. */}
        <CenteredActivityIndicator width={32} />
      </ButtonsWrapper>
    );
  }
  if (!hasContent) return null;
  return (
    <ButtonsWrapper flexDirection="column" marginHorizontal={5}>
      {hasLimit && <MessageCharacterCounter messageLength={length} maxLength={MAX_LENGTH} warningAt={WARNING_AT} />}
      <SendButton testID="ChatSendButton" disabled={isSending || length > MAX_LENGTH} sendMessage={onSend} />
    </ButtonsWrapper>
  );
}
