/*
 * Maps a suggestion to the translation key of its title. The digest flag wins over the category.
 */
import {ChatAiSuggestionCategory} from '@/api/schemaTypes.generated';

const titles: Record<ChatAiSuggestionCategory, string> = {
  [ChatAiSuggestionCategory.CheckIn]: 'titles.check_in',
  [ChatAiSuggestionCategory.Inactive]: 'titles.inactive',
  [ChatAiSuggestionCategory.SmartSuggestion]: 'titles.smart',
  [ChatAiSuggestionCategory.ChatQuestion]: 'titles.question',
};

/** Among the assistant's texts: what its panel is called. */
export function getTitleKey(category: ChatAiSuggestionCategory | null, isDigest: boolean) {
  if (isDigest) return 'titles.digest';
  // A null category skips the lookup and ends, like one without an entry, at 'titles.other'.
  return (category && titles[category]) ?? 'titles.other';
}
