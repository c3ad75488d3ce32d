export interface ActivitySample {
  /** Only if the health store has permanent ids. */
  id?: string;
  /** The platform's own name, such as "running.treadmill" or "TraditionalStrengthTraining". */
  activityName: string;
  start: Date;
  end: Date;
  distanceInMeters?: number;
  energyInCalories?: number;
}

export interface DailySteps {
  /** The local calendar day, as "yyyy-MM-dd". */
  day: string;
  count: number;
}

/** Activities and steps from other apps and watches: HealthKit on iOS, Health Connect on Android. */
export interface Health {
  /** Checks whether the health store is available, without asking the user. `isMissing`: the user can install it. */
  connect: () => Promise<{success: boolean; message?: string; isMissing?: boolean}>;
  /** Whether the app can read activities or steps. */
  hasPermission: () => Promise<boolean>;
  /** After "never_ask_again", the user can only grant access in the settings. */
  requestPermission: () => Promise<'granted' | 'denied' | 'never_ask_again'>;
  /** Opens the permission settings, or the installation page if the health store is missing. */
  openSettings: () => Promise<void>;
  /** Activities that started after `since`. Empty without permission. */
  getActivities: (since: Date) => Promise<ActivitySample[]>;
  /** The steps of each day since `startDay`. Steps that several devices recorded are counted once. */
  getDailySteps: (startDay: Date) => Promise<DailySteps[]>;
}
