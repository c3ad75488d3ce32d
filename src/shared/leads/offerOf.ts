/** Names a lead's offer for `sharedAs` (`useSave`): while one is being sent there is no way to a second. */
export const offerOf = (leadId: string) => `offer of ${leadId}`;
