import type {ChatAiAssistant_SuggestionsFragment} from '@/api/operations/messenger/ChatAiAssistant.generated';

type ChatAISuggestion = NonNullable<ChatAiAssistant_SuggestionsFragment['chatAISuggestions']>[number];

export interface ChatAiAssistantProps {
  profileId: string;
  /** The coach has copied a suggestion, to edit and send it. */
  onUserMessage: (copied: {message: string; suggestion: ChatAISuggestion}) => void;
}

export const ChatAiAssistant = (_: ChatAiAssistantProps) => null;
