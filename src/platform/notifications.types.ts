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
  /** The address under which the push service reaches this phone. Each `deviceId`, a UUID, has its own. */
  getPushToken: (deviceId: string, projectId?: string) => Promise<string>;
  /** Takes away the notifications that the phone shows, and the icon's badge. */
  clearShown: () => Promise<void>;
  /** For the end of a login: its messages and reminders no longer come, and none stays shown. Never fails. */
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
