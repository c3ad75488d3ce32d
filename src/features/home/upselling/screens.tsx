/*
 * Registers the upselling screen as a modal without a header, and imports its code only when it is
 * needed.
 */
import '../routes';

import {type AppStack, lazyScreen} from '@/shared/navigation';

const getUpsellingScreen = lazyScreen(async () => (await import('./UpsellingScreen')).UpsellingScreen);

export const useUpsellingScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="UpsellingScreen"
    getComponent={getUpsellingScreen}
    options={{headerShown: false, presentation: 'modal'}}
  />
);
