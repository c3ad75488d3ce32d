import {useApolloClient} from '@apollo/client/react';

import {
  ChatAiAssistant_DismissDocument,
  ChatAiAssistant_RateDocument,
  ChatAiAssistant_RegenerateDocument,
  ChatAiAssistant_SuggestionsDocument,
} from '@/api/operations/messenger/ChatAiAssistant.generated';
import {ChatAiSuggestionRating} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';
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

/** By their ids. One that is being made anew meanwhile ends silently, and so does what comes in its place. */
const dismissed = new Set<string>();

/** What can be done with the suggestions for a client. */
export function useSuggestionActions(profileId: string) {
  const {t} = useMobileTranslation();
  const {t: tAssistant} = useMessengerTranslation({keyPrefix: 'ai_assistant'});
  const client = useApolloClient();
  const track = useTrackSuggestion();
  const failureTitle = t('error.something_went_wrong');

  const suggestions = {query: ChatAiAssistant_SuggestionsDocument, variables: {profileId}};

  /** The server has another one in its place, or none. */
  const isGone = async ({id}: ChatAISuggestion) => {
    const data = await queryUncached(client, suggestions.query, suggestions.variables);
    return lacksId(data?.profile?.chatAISuggestions, id);
  };

  const send = async ({id}: ChatAISuggestion) => {
    dismissed.add(id);
    try {
      return await client.mutate({mutation: ChatAiAssistant_DismissDocument, variables: {input: {suggestionId: id}}});
    } catch (error) {
      dismissed.delete(id);
      throw error;
    }
  };
  const {remove: dismiss} = useDelete<ChatAISuggestion>({
    module: 'ChatAiAssistant.dismiss',
    failureTitle,
    send,
    isGone,
    onDeleted: suggestion => {
      dismissed.add(suggestion.id);
      clearChatAISuggestionsCache(client.cache, profileId);
      track('SuggestionDismissed', suggestion);
    },
  });

  const regeneration = useSaveEach({module: 'ChatAiAssistant.regenerate', failureTitle});
  const regenerate = (suggestion: ChatAISuggestion) => {
    const {id, category} = suggestion;
    const makeAnew = async () => {
      const {data} = await client.mutate({
        mutation: ChatAiAssistant_RegenerateDocument,
        variables: {input: {suggestionId: id}},
        fetchPolicy: 'no-cache',
      });
      const profile = data?.chatAISuggestionRegenerate?.profile;
      const successor = profile?.chatAISuggestions?.find(other => other.category === category);
      if (dismissed.has(id)) return successor && send(successor);
      if (profile) client.writeQuery({...suggestions, data: {profile}});
      else await refetchActive(client, [suggestions.query]);
    };
    void regeneration.save(
      id,
      () =>
        makeAnew().catch((error: unknown) => {
          if (!dismissed.has(id)) throw error;
        }),
      {
        isApplied: async () => {
          const isMade = await isGone(suggestion);
          // The lost answer would have brought the new one.
          if (isMade && !dismissed.has(id)) await refetchActive(client, [suggestions.query]);
          return isMade;
        },
        onSaved: () => {
          if (!dismissed.has(id)) track('SuggestionRegenerated', suggestion);
        },
      },
    );
  };

  /** Shows at once. The same rating again takes it back. */
  const rate = (suggestion: ChatAISuggestion, pressed: ChatAiSuggestionRating) => {
    const {id} = suggestion;
    const rating = suggestion.rating === pressed ? null : pressed;
    client
      .mutate({
        mutation: ChatAiAssistant_RateDocument,
        variables: {input: {suggestionId: id, rating}},
        optimisticResponse: {chatAISuggestionRate: {__typename: 'ChatAISuggestion', id, rating}},
        context: {canRetry: true},
      })
      .catch(() => undefined); // the thumb shows what the server knows
    if (!rating) return;
    Toast.show({status: 'success', title: tAssistant('thanks'), duration: 1500});
    track(rating === ChatAiSuggestionRating.ThumbsUp ? 'SuggestionThumbedUp' : 'SuggestionThumbedDown', suggestion);
  };
  return {rate, regenerate, regenerating: regeneration.saving, dismiss};
}
