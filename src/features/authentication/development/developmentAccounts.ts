/** Accounts of the demo backend, or those in `.env.local`. Not part of release builds, where `__DEV__` is false. */
export const developmentAccounts = __DEV__
  ? {
      client: {
        email: process.env.EXPO_PUBLIC_DEV_CLIENT_EMAIL ?? 'client@demo.test',
        password: process.env.EXPO_PUBLIC_DEV_CLIENT_PASSWORD ?? 'coaching-demo',
      },
      coach: {
        email: process.env.EXPO_PUBLIC_DEV_COACH_EMAIL ?? 'coach@demo.test',
        password: process.env.EXPO_PUBLIC_DEV_COACH_PASSWORD ?? 'coaching-demo',
      },
    }
  : null;
