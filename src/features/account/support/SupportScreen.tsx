import {useNavigation} from '@react-navigation/native';
import {StyleSheet} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {KeyboardStickyView, StatusBar} from '@/shared/screen';

import {SupportByMail} from './SupportByMail';
import {SupportWebView} from './SupportWebView';
import {intercomAppId} from './supportMessengerPage';

/** Support, where the phone's own messenger can't be opened. */
export function SupportScreen() {
  const navigation = useNavigation();
  return (
    <>
      <StatusBar style={IS_IOS ? 'light' : 'dark'} />
      <KeyboardStickyView style={styles.screen}>
        {/* A modal on iOS is a sheet that begins below the status bar. */}
        <SafeAreaView style={styles.screen} edges={IS_IOS ? ['bottom'] : ['top', 'bottom', 'left', 'right']}>
          {intercomAppId ? <SupportWebView onExit={() => navigation.goBack()} /> : <SupportByMail />}
        </SafeAreaView>
      </KeyboardStickyView>
    </>
  );
}

const styles = StyleSheet.create({screen: {flex: 1, backgroundColor: 'white'}});
