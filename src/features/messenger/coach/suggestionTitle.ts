/*
 * Builds the title by joining the words that apply: CheckIn gives "New check-in suggestion", null
 * gives "New suggestion", and a digest has a fixed title whatever its category.
 */
import {ChatAiSuggestionCategory} from '@/api/schemaTypes.generated';

const WORDS: Record<ChatAiSuggestionCategory, string> = {
  [ChatAiSuggestionCategory.CheckIn]: 'check-in',
  [ChatAiSuggestionCategory.Inactive]: 'engagement',
  [ChatAiSuggestionCategory.SmartSuggestion]: 'smart',
  [ChatAiSuggestionCategory.ChatQuestion]: 'chat response',
};

/** What the panel is called. These words exist in English alone. */
export const getSuggestionTitle = (category: ChatAiSuggestionCategory | null, isDigest: boolean) =>
  isDigest ? 'New check-in digest' : ['New', category && WORDS[category], 'suggestion'].filter(Boolean).join(' ');
