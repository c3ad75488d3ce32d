interface Situation {
  /** The client has groups or an invitation to one, and the coach shows groups in the app; undefined until it is known. */
  hasGroups: boolean | undefined;
  isChatAvailable: boolean;
}

export type CommunicationContent = 'waiting' | 'overview' | 'groups' | 'chat' | 'nothing';

/** A chat that shows is read: it waits until it is certain that it is what the tab has to show. */
export function getCommunicationContent({hasGroups, isChatAvailable}: Situation): CommunicationContent {
  if (hasGroups === undefined) return 'waiting';
  if (hasGroups) return isChatAvailable ? 'overview' : 'groups';
  return isChatAvailable ? 'chat' : 'nothing';
}
