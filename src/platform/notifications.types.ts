export interface NotificationPermission {
  /** "undetermined" if the app can still ask the user. After "denied", the user must change it in the settings. */
  status: 'granted' | 'denied' | 'undetermined';
  granted: boolean;
}

/** The notification's payload. */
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
  /** Asks the user, unless they have already decided. */
  requestPermission: () => Promise<NotificationPermission>;
  /**
   * Registers the device with the push service, after unregistering the previous user. Each `deviceId` (a UUID) has its own
   * token.
   */
  getPushToken: (deviceId: string, projectId?: string) => Promise<string>;
  /** Removes the visible notifications and the icon's badge, and retries a failed unregistration. */
  clearVisible: () => Promise<void>;
  /** Unregisters from the push service, cancels reminders and removes visible notifications. Never rejects. */
  clearOnLogout: () => Promise<void>;
  /** Creates or renames a notification channel. */
  setChannel: (channel: {id: string; name: string}) => Promise<void>;
  /** For notifications that arrive while the app is open. Returns a function that unsubscribes. */
  onReceived: (listener: Listener) => () => void;
  /**
   * Calls `listener` once for every notification that the user taps, including the one that started the app. `consumer`
   * identifies the listener, so that it receives nothing twice if it subscribes again. Taps on action buttons are ignored.
   */
  onTapped: (consumer: string, listener: Listener) => () => void;
  scheduleReminder: (reminder: Reminder) => Promise<void>;
  getPendingReminders: () => Promise<PendingReminder[]>;
  cancelReminder: (id: string) => Promise<void>;
}
