/*
 * Adds the web view, file and coach selection screens to the app's stack and declares the
 * parameters of the first two for React Navigation. The web view and file routes share one
 * component and differ only in their options: a modal without a title, or a card with the file's
 * title and a download button.
 */
import {getSelectCoachScreen} from '@/features/authentication';
import {openLink, openWithErrorToast} from '@/shared/links';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import type {WebViewParams} from '@/shared/web-view';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

/**
 * Merged into React Navigation's global types, so that navigating to these names is checked
 * against their parameters.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WebViewScreen: WebViewParams;
      /** For files from the coach. */
      FileScreen: WebViewParams & {title: string};
    }
  }
}

/**
 * The import sits inside the callback, so the web view's code isn't loaded together with this
 * module.
 */
const getWebViewScreen = lazyScreen(async () => (await import('@/shared/web-view')).WebViewScreen);

/** Screens that don't belong to a feature. */
export const useShellScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Group>
    <Stack.Screen
      name="WebViewScreen"
      getComponent={getWebViewScreen}
      options={{title: '', headerVariant: 'secondary', presentation: 'modal'}}
    />
    <Stack.Screen
      name="FileScreen"
      getComponent={getWebViewScreen}
      options={({route: {params}}) => ({
        title: params.title,
        headerVariant: 'secondary',
        presentation: 'card',
        animation: 'slide_from_right',
        // Gets the same address as the screen itself, so the button opens the file that is being
        // shown.
        headerRight: () => <DownloadButton uri={params.uri} />,
      })}
    />
    <Stack.Screen name="SelectCoachRoute" getComponent={getSelectCoachScreen} options={{headerShown: false}} />
  </Stack.Group>
);

function DownloadButton({uri}: {uri: string}) {
  return (
    <IconButton
      icon="DownloadIcon"
      mr={15}
      onPress={() => openWithErrorToast(openLink(uri))}
      {...getAccessibilityProps('button', 'download')}
    />
  );
}
