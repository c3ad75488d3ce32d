/*
 * Rates, regenerates and dismisses a profile's AI suggestions and keeps Apollo's cache in step. A
 * dismissal can overtake a running regeneration, so the two share a module-level set of dismissed
 * ids, which outlives the component. Regeneration consults that set when its response or error
 * arrives. For both actions, an id missing from the server's list is the sign that a request with
 * a lost response was applied.
 */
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

export function useTrackSuggestion() {
  const {trackEvent} = useAnalyticsTracker();
  return (action: string, {category}: ChatAISuggestion) => trackEvent({feature: 'ChatAIAssistant', action, category});
}

/** Ids of dismissed suggestions. If one is being regenerated, its replacement is dismissed too. */
const dismissed = new Set<string>();

export function useSuggestionActions(profileId: string) {
  const {t} = useMobileTranslation();
  const {t: tAssistant} = useMessengerTranslation({keyPrefix: 'ai_assistant'});
  const client = useApolloClient();
  const track = useTrackSuggestion();
  const failureTitle = t('error.something_went_wrong');

  const suggestions = {query: ChatAiAssistant_SuggestionsDocument, variables: {profileId}};

  /** The server has replaced or removed it. */
  const isDeleted = async ({id}: ChatAISuggestion) => {
    // The cached list can still contain the id after a lost response, so the cache can't answer
    // this.
    const data = await queryUncached(client, suggestions.query, suggestions.variables);
    return lacksId(data?.profile?.chatAISuggestions, id);
  };

  const sendDismissal = async ({id}: ChatAISuggestion) => {
    // Added before the request starts, so that a regeneration finishing in the meantime already
    // sees the dismissal.
    dismissed.add(id);
    try {
      return await client.mutate({mutation: ChatAiAssistant_DismissDocument, variables: {input: {suggestionId: id}}});
    } catch (error) {
      // The suggestion may still exist, and a later regeneration of it must not discard its
      // replacement.
      dismissed.delete(id);
      throw error;
    }
  };
  const {remove: dismiss} = useDelete<ChatAISuggestion>({
    module: 'ChatAiAssistant.dismiss',
    failureTitle,
    send: sendDismissal,
    isDeleted,
    onDeleted: suggestion => {
      // Added again because sendDismissal takes the id out on any error, including a lost response
      // after which the suggestion proves to be deleted.
      dismissed.add(suggestion.id);
      clearChatAISuggestionsCache(client.cache, profileId);
      track('SuggestionDismissed', suggestion);
    },
  });

  const regeneration = useSaveEach({module: 'ChatAiAssistant.regenerate', failureTitle});
  const regenerate = (suggestion: ChatAISuggestion) => {
    const {id, category} = suggestion;
    const regenerateNow = async () => {
      // With 'no-cache', Apollo doesn't write the result itself. The replacement thus stays out of
      // the cache until the check for a dismissal below.
      const {data} = await client.mutate({
        mutation: ChatAiAssistant_RegenerateDocument,
        variables: {input: {suggestionId: id}},
        fetchPolicy: 'no-cache',
      });
      const profile = data?.chatAISuggestionRegenerate?.profile;
      // The replacement has a different id, so it is recognized by its category.
      const successor = profile?.chatAISuggestions?.find(other => other.category === category);
      // Must come before the cache is written, or the replacement of a dismissed suggestion would
      // appear.
      if (dismissed.has(id)) return successor && sendDismissal(successor);
      if (profile) client.writeQuery({...suggestions, data: {profile}});
      else await refetchActive(client, [suggestions.query]);
    };
    void regeneration.save(
      id,
      () =>
        regenerateNow().catch((error: unknown) => {
          // Once the suggestion is dismissed, a failed regeneration no longer matters to the user.
          if (!dismissed.has(id)) throw error;
        }),
      {
        isApplied: async () => {
          const isRegenerated = await isDeleted(suggestion);
          // The lost response contained the new suggestion.
          if (isRegenerated && !dismissed.has(id)) await refetchActive(client, [suggestions.query]);
          return isRegenerated;
        },
        onSaved: () => {
          if (!dismissed.has(id)) track('SuggestionRegenerated', suggestion);
        },
      },
    );
  };

  /** Updates optimistically. The same rating again removes it. */
  const rate = (suggestion: ChatAISuggestion, pressed: ChatAiSuggestionRating) => {
    const {id} = suggestion;
    // Pressing thumbs down on a thumbs-down rating gives null; on a thumbs-up rating it gives
    // thumbs down.
    const rating = suggestion.rating === pressed ? null : pressed;
    client
      .mutate({
        mutation: ChatAiAssistant_RateDocument,
        variables: {input: {suggestionId: id, rating}},
        optimisticResponse: {chatAISuggestionRate: {__typename: 'ChatAISuggestion', id, rating}},
        context: {canRetry: true},
      })
      .catch(() => undefined); // Apollo rolls the rating back
    // Removing a rating brings no thanks and isn't tracked.
    if (!rating) return;
    Toast.show({status: 'success', title: tAssistant('thanks'), duration: 1500});
    track(rating === ChatAiSuggestionRating.ThumbsUp ? 'SuggestionThumbedUp' : 'SuggestionThumbedDown', suggestion);
  };
  return {rate, regenerate, regenerating: regeneration.saving, dismiss};
}
