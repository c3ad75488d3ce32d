/*
 * Chooses between the web messenger and the email page by whether the build has a messenger id; an
 * empty one means email. The keyboard view around both moves the content with the keyboard.
 */
import {useNavigation} from '@react-navigation/native';
import {StyleSheet} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {KeyboardStickyView, StatusBar} from '@/shared/screen';

import {SupportByEmail} from './SupportByEmail';
import {intercomAppId} from './supportMessengerPage';
import {SupportWebView} from './SupportWebView';

/** Used if the native support messenger can't be opened. */
export function SupportScreen() {
  const navigation = useNavigation();
  return (
    <>
      <StatusBar style={IS_IOS ? 'light' : 'dark'} />
      <KeyboardStickyView style={styles.screen}>
        {/* On iOS, modals start below the status bar. */}
        <SafeAreaView style={styles.screen} edges={IS_IOS ? ['bottom'] : ['top', 'bottom', 'left', 'right']}>
          {intercomAppId ? <SupportWebView onExit={() => navigation.goBack()} /> : <SupportByEmail />}
        </SafeAreaView>
      </KeyboardStickyView>
    </>
  );
}

/**
 * Shared by the keyboard view and the safe area, so the insets are white like the content.
 */
const styles = StyleSheet.create({screen: {flex: 1, backgroundColor: 'white'}});
