import type {AppStack} from '@/shared/navigation';
import {openLink} from '@/shared/links';
import {type WebViewParams, WebViewScreen} from '@/shared/web-view';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WebViewScreen: WebViewParams;
      /** A file that the coach has sent, with its name as the title. */
      FileScreen: WebViewParams & {title: string};
    }
  }
}

/** The screens that belong to no feature. */
export const useShellScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Group>
    <Stack.Screen
      name="WebViewScreen"
      component={WebViewScreen}
      options={{title: '', headerVariant: 'secondary', presentation: 'modal'}}
    />
    <Stack.Screen
      name="FileScreen"
      component={WebViewScreen}
      options={({route: {params}}) => ({
        title: params.title,
        headerVariant: 'secondary',
        presentation: 'card',
        animation: 'slide_from_right',
        headerRight: () => (
          <IconButton
            icon="DownloadIcon"
            mr={15}
            onPress={() => void openLink(params.uri).catch(console.warn)}
            {...getAccessibilityProps('button', 'download')}
          />
        ),
      })}
    />
  </Stack.Group>
);
