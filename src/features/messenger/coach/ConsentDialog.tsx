/**
 * Renders nothing, whatever the state of the conversation or its profile.
 */
export const ChatAISuggestionsConsentDialog = () => null;
