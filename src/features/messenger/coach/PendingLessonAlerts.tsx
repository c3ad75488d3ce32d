/*
 * Renders nothing for any profile; memo skips renders while the parent passes the same profile
 * object.
 */
import {memo} from 'react';

import type {ClientProfile} from '../conversation/ConversationContext';

interface PendingLessonAlertsProps {
  /** The conversation's client. */
  profile: ClientProfile;
}

export const ChatListPendingLessonAlerts = memo(function ChatListPendingLessonAlerts(_: PendingLessonAlertsProps) {
  return null;
});
