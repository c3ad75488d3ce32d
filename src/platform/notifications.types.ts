export interface NotificationPermission {
  /** "undetermined" while the phone would still ask the user; after "denied" only its settings help. */
  status: 'granted' | 'denied' | 'undetermined';
  granted: boolean;
}

/** What the sender put beside the texts. */
export type NotificationData = Record<string, unknown>;

export interface Reminder {
  title: string;
  body: string;
  data: NotificationData;
  date: Date;
  channelId: string;
}

export interface PendingReminder {
  id: string;
  data: NotificationData;
}

type Listener = (data: NotificationData) => void;

export interface Notifications {
  getPermission: () => Promise<NotificationPermission>;
  /** Shows the system's own question, if the user has not answered it yet. */
  requestPermission: () => Promise<NotificationPermission>;
  /** Registers this phone with the push service, after unregistering the previous user. Each `deviceId`, a UUID, has its own token. */
  getPushToken: (deviceId: string, projectId?: string) => Promise<string>;
  /** Removes the visible notifications and the icon's badge, and retries a failed unregistration. */
  clearShown: () => Promise<void>;
  /** For logout: unregisters from the push service, cancels the reminders and removes visible notifications. Never fails. */
  withdraw: () => Promise<void>;
  /** Creates or renames a channel into which the phone sorts notifications. */
  setChannel: (channel: {id: string; name: string}) => Promise<void>;
  /** Listens for notifications that arrive while the app is open. */
  onReceived: (listener: Listener) => () => void;
  /**
   * Gives `consumer` every notification that the user taps (its action buttons don't count), once each: also the one that
   * opened the app, however late the consumer comes.
   */
  onTapped: (consumer: string, listener: Listener) => () => void;
  scheduleReminder: (reminder: Reminder) => Promise<void>;
  getPendingReminders: () => Promise<PendingReminder[]>;
  cancelReminder: (id: string) => Promise<void>;
}
