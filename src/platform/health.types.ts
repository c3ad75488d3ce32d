/** One activity in the phone's health store. */
export interface ActivitySample {
  /** The store's own key, where it has a lasting one. */
  id?: string;
  /** In the platform's vocabulary, such as "running.treadmill" or "TraditionalStrengthTraining". */
  activityName: string;
  start: Date;
  end: Date;
  distanceInMeters?: number;
  energyInCalories?: number;
}

export interface DailySteps {
  /** The calendar day where the phone is: "yyyy-MM-dd". */
  day: string;
  count: number;
}

/** The phone's store of activities and steps, which other apps and watches fill. */
export interface Health {
  /** Finds out whether there is one that this app can use. Asks the user nothing. One that `hasLoadFailed` can be installed. */
  connect: () => Promise<{success: boolean; message?: string; isMissing?: boolean}>;
  /** Whether the user lets this app read activities or steps. */
  hasPermission: () => Promise<boolean>;
  /** Shows the phone's own question. After "never_ask_again" only its settings help. */
  requestPermission: () => Promise<'granted' | 'denied' | 'never_ask_again'>;
  /** Where the user lets apps read; where the store is missing, the page that installs it. */
  openSettings: () => Promise<void>;
  /** What began since then. What the user doesn't share is not there. */
  getActivities: (since: Date) => Promise<ActivitySample[]>;
  /** The steps of each day from the one that begins then, counted once where several devices saw them. */
  getDailySteps: (startDay: Date) => Promise<DailySteps[]>;
}
