import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import {ChatWithCoach_CoachChatDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered} from '@/core/retryTrigger';
import {useMessengerTranslation} from '@/i18n';
import {clientListQueries} from '@/shared/conversation';
import {useSave} from '@/shared/form';
import {UploadError} from '@/shared/media';

import {clearChatAISuggestionsCache} from '../coach/clearChatAISuggestionsCache';
import {useConversation} from '../model/ConversationContext';
import {type ChatDraft, joinTexts, openDraft, type OutgoingMessage} from '../model/draft';
import {hideFailure, showFailureUntilDismissed} from './failureToasts';
import {clearDelivered, removeMissingFiles, sendMessage} from './sendMessage';

/** What shows the latest message of a conversation. */
const overviews = [...clientListQueries, ChatWithCoach_CoachChatDocument];

/**
 * `send(outgoing, taken)` sends one message, and leaves `taken` where the draft's fields were. One at a time: a press while
 * another one is on its way does nothing.
 */
export function useSendMessage(profileId: string) {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {isCoach, otherPerson} = useConversation();
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  const typedAt = useRef<number>(undefined);
  const failure = useRef<string>(undefined);
  const {save} = useSave({
    module: 'ChatInputMobile.sendMessage',
    failureTitle: error => {
      const title = error instanceof UploadError ? `${t('upload_error')}\n${error.eventId}` : t('send_error');
      // By then the coach may be in another client's conversation.
      return (failure.current = joinTexts(isCoach ? otherPerson.name : null, title));
    },
    lockKey: openDraft(profileId).key,
  });
  // The message is back in the field.
  useFocusEffect(useCallback(() => hideFailure(openDraft(profileId).key), [profileId]));

  const settle = useLatestCallback(async () => {
    const draft = openDraft(profileId);
    try {
      await clearDelivered({client, profileId, isCoach, draft});
      await removeMissingFiles(draft);
    } catch {
      // Until somebody can tell what has arrived, all stays as it is.
    }
  });
  useEffect(() => {
    settle();
    return onRetryTriggered(settle);
  }, [settle]);

  const countSent = ({text, suggestion}: OutgoingMessage) => {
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

  const send = async (outgoing: OutgoingMessage, taken: Partial<ChatDraft>) => {
    const draft = openDraft(profileId);
    if (draft.read().sending) return;
    draft.change({...taken, sending: outgoing});
    failure.current = undefined;
    await save(() => sendMessage({client, profileId, isCoach, draft}, outgoing), {
      retryAfterLeave: false,
      onSaved: () => {
        countSent(outgoing);
        // Who has gone back to the overview has got it without this message.
        if (!navigation.isFocused()) void refetchActive(client, overviews);
      },
    });
    // Replaces the toast that `save` has just shown for a few seconds, since the titles are the same.
    if (failure.current && !navigation.isFocused()) showFailureUntilDismissed(draft.key, failure.current);
  };

  return {
    send,
    noteTyping: (key: string) => {
      if (!['Enter', 'Backspace', ' '].includes(key)) typedAt.current = Date.now();
    },
  };
}
