import {useApolloClient} from '@apollo/client/react';

import {
  ChatAiAssistant_DismissDocument,
  ChatAiAssistant_RateDocument,
  ChatAiAssistant_RegenerateDocument,
  ChatAiAssistant_SuggestionsDocument,
} from '@/api/operations/messenger/ChatAiAssistant.generated';
import {ChatAiSuggestionRating} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {useDelete, useSaveEach} from '@/shared/form';
import {Toast} from '@/ui';

import type {ChatAISuggestion} from '../model/draft';
import {clearChatAISuggestionsCache} from './clearChatAISuggestionsCache';

/** Counts what the coach does with a suggestion. */
export function useTrackSuggestion() {
  const {trackEvent} = useAnalyticsTracker();
  return (action: string, {category}: ChatAISuggestion) => trackEvent({feature: 'ChatAIAssistant', action, category});
}

/** What can be done with the suggestions for a client. */
export function useSuggestionActions(profileId: string) {
  const {t} = useMobileTranslation();
  const {t: tAssistant} = useMessengerTranslation({keyPrefix: 'ai_assistant'});
  const client = useApolloClient();
  const track = useTrackSuggestion();
  const failureTitle = t('error.something_went_wrong');

  /** The server has another one in its place, or none. */
  const isGone = async ({id}: ChatAISuggestion) => {
    const data = await askServer(client, ChatAiAssistant_SuggestionsDocument, {profileId});
    return data?.profile?.chatAISuggestions?.every(suggestion => suggestion.id !== id) ?? false;
  };

  const regeneration = useSaveEach({
    module: 'ChatAiAssistant.regenerate',
    failureTitle,
    // A lost answer would have brought the new one.
    changes: [ChatAiAssistant_SuggestionsDocument],
  });
  const regenerate = (suggestion: ChatAISuggestion) =>
    void regeneration.save(
      suggestion.id,
      () =>
        client.mutate({
          mutation: ChatAiAssistant_RegenerateDocument,
          variables: {input: {suggestionId: suggestion.id}},
        }),
      {hasArrived: () => isGone(suggestion), onSaved: () => track('SuggestionRegenerated', suggestion)},
    );

  const {remove: dismiss} = useDelete<ChatAISuggestion>({
    module: 'ChatAiAssistant.dismiss',
    failureTitle,
    send: ({id}) => client.mutate({mutation: ChatAiAssistant_DismissDocument, variables: {input: {suggestionId: id}}}),
    isGone,
    onDeleted: suggestion => {
      clearChatAISuggestionsCache(client.cache, profileId);
      track('SuggestionDismissed', suggestion);
    },
  });

  /** Shows at once. The same rating again takes it back. */
  const rate = (suggestion: ChatAISuggestion, pressed: ChatAiSuggestionRating) => {
    const {id} = suggestion;
    const rating = suggestion.rating === pressed ? null : pressed;
    client
      .mutate({
        mutation: ChatAiAssistant_RateDocument,
        variables: {input: {suggestionId: id, rating}},
        optimisticResponse: {chatAISuggestionRate: {__typename: 'ChatAISuggestion', id, rating}},
        context: {isRepeatable: true},
      })
      .catch(() => undefined); // the thumb shows what the server knows
    if (!rating) return;
    Toast.show({status: 'success', title: tAssistant('thanks'), duration: 1500});
    track(rating === ChatAiSuggestionRating.ThumbsUp ? 'SuggestionThumbedUp' : 'SuggestionThumbedDown', suggestion);
  };
  return {rate, regenerate, regenerating: regeneration.saving, dismiss};
}
