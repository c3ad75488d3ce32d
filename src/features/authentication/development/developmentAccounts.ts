/**
 * Whom the development aids sign in: the demo backend's accounts, or those that a local `.env.local` names. Release builds
 * hold none, because `__DEV__` is a constant there.
 */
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
