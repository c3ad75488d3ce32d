import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';
import {useMessengerTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {UploadError} from '@/shared/media';
import {Toast} from '@/ui';

import {clearChatAISuggestionsCache} from '../coach/clearChatAISuggestionsCache';
import {useConversation} from '../model/ConversationContext';
import {type ChatDraft, type DraftStore, openDraft, type Outgoing, useDraft} from '../model/draft';
import {sendMessage, settleSent} from './sendMessage';

/** What it says is out of date. */
function hideFailure({read, change}: DraftStore) {
  const {failure} = read();
  if (failure?.toast) Toast.hide(failure.toast);
  if (failure) change({failure: null});
}

/** Once. */
function tellFailure({read, change}: DraftStore) {
  const {failure} = read();
  if (failure && !failure.toast) {
    change({failure: {...failure, toast: Toast.show({title: failure.title, status: 'error'})}});
  }
}

/**
 * A client has one conversation, and hears of a failure wherever they are. A coach would take it for that of the client who is on
 * the screen by then: they hear of it where the text is.
 */
function useFailureInItsPlace(profileId: string, isCoach: boolean) {
  const isUntold = useDraft(profileId, ({failure}) => failure !== null && !failure.toast);
  useFocusEffect(
    useCallback(() => {
      if (isUntold) tellFailure(openDraft(profileId));
    }, [profileId, isUntold]),
  );
  useFocusEffect(
    useCallback(() => {
      if (isCoach) return () => hideFailure(openDraft(profileId));
    }, [profileId, isCoach]),
  );
}

/**
 * `send(outgoing, taken)` sends one message, and leaves `taken` where the draft's fields were. One at a time: a press while
 * another one is on its way does nothing.
 */
export function useSendMessage(profileId: string) {
  const client = useApolloClient();
  const {isCoach} = useConversation();
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  const typedAt = useRef<number>(undefined);
  useFailureInItsPlace(profileId, isCoach);

  useEffect(() => {
    const draft = openDraft(profileId);
    const settle = async () => {
      if (await settleSent({client, profileId, isCoach, draft})) hideFailure(draft);
    };
    void settle();
    return onSecondChance(() => void settle());
  }, [client, profileId, isCoach]);

  const countSent = ({text, suggestion}: Outgoing) => {
    trackEvent({
      feature: 'Chat',
      action: 'MessageSent',
      pageOrScreen: 'Chat',
      timeToType: typedAt.current && Date.now() - typedAt.current,
      messageLength: text?.length ?? 0,
    });
    if (!suggestion) return;
    clearChatAISuggestionsCache(client.cache, profileId);
    trackEvent({feature: 'ChatAIAssistant', action: 'SuggestedMessageSent', category: suggestion.category});
  };

  const send = useLatestCallback(async (outgoing: Outgoing, taken: Partial<ChatDraft>) => {
    const draft = openDraft(profileId);
    if (draft.read().sending) return;
    hideFailure(draft);
    draft.change({...taken, sending: outgoing});
    try {
      await sendMessage({client, profileId, isCoach, draft}, outgoing);
      countSent(outgoing);
    } catch (error) {
      const isUpload = error instanceof UploadError;
      if (!isUpload) crashReports.captureException(error, {tags: {module: 'ChatInputMobile.sendMessage'}});
      // Somebody else may be signed in by now.
      if (openDraft(profileId) !== draft) return;
      const title = isUpload ? `${t('upload_error')}\n${error.eventId}` : t('send_error');
      draft.change({failure: {title}});
      if (!isCoach) tellFailure(draft);
    }
  });

  return {
    send,
    noteTyping: useLatestCallback((key: string) => {
      if (!['Enter', 'Backspace', ' '].includes(key)) typedAt.current = Date.now();
    }),
  };
}
