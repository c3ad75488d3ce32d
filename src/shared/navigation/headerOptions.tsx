import type {NativeStackNavigationOptions} from '@react-navigation/native-stack';
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {PrimaryHeader} from '@/shared/screen';
import {IconButton, Text} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {fontFaces} from '@/ui/theme/tokens';

export interface StackScreenOptions extends NativeStackNavigationOptions {
  /** The header that the stack draws for the screen; without one, a title alone. */
  headerVariant?: 'primary' | 'secondary' | 'transparent-close';
  /** Of the "secondary" header. */
  headerColorVariant?: 'light' | 'dark';
}

interface Navigation {
  goBack: () => void;
}

const nothing = () => null;

/** What a screen's header variant stands for. The screen's own options go over it, one by one. */
export function getHeaderOptions(options: StackScreenOptions, navigation: Navigation): NativeStackNavigationOptions {
  const modalMode = options.presentation === 'modal';
  switch (options.headerVariant) {
    case 'transparent-close':
      return getTransparentHeaderOptions(navigation);
    case 'primary':
      return getPrimaryHeaderOptions({modalMode});
    case 'secondary':
      return getSecondaryHeaderOptions(navigation, {
        darkMode: options.headerColorVariant === 'dark',
        modalMode,
        // A screen of several steps has a way back through them at the left.
        label: modalMode && options.headerLeft?.({}) ? 'close' : 'back',
      });
    default:
      return getDefaultHeaderOptions(options);
  }
}

const getDefaultHeaderOptions = ({title}: StackScreenOptions): NativeStackNavigationOptions => ({
  headerTitleStyle: styles.title,
  // Of an empty title the stack makes a heading that says nothing.
  ...(title === '' && {headerTitle: nothing}),
  headerLeft: nothing,
  headerBackVisible: false,
});

const getPrimaryHeaderOptions = ({modalMode}: {modalMode: boolean}): NativeStackNavigationOptions => ({
  header: ({options}) => (
    <ClearOfStatusBar modalMode={modalMode}>
      <PrimaryHeader title={options.title} modalMode={modalMode} headerRight={options.headerRight?.({})} />
    </ClearOfStatusBar>
  ),
});

interface ClearOfStatusBarProps {
  modalMode: boolean;
  children: React.ReactNode;
}

function ClearOfStatusBar({modalMode, children}: ClearOfStatusBarProps) {
  const {top} = useSafeAreaInsets();
  // A modal on iOS is a sheet that begins below the status bar.
  return <View style={[styles.bar, {paddingTop: IS_IOS && modalMode ? 0 : top}]}>{children}</View>;
}

function getSecondaryHeaderOptions(
  navigation: Navigation,
  {darkMode, modalMode, label}: {darkMode: boolean; modalMode: boolean; label: string},
): NativeStackNavigationOptions {
  const button = {
    variant: darkMode ? 'primaryLight' : 'primary',
    onPress: () => navigation.goBack(),
    ...getAccessibilityProps('button', label),
  } as const;
  return {
    headerStyle: darkMode ? styles.darkBar : styles.bar,
    headerTitleAlign: 'center',
    headerTitle: ({children}) => (
      <Text
        variant="headline"
        accessibilityRole={children ? 'header' : undefined}
        numberOfLines={1}
        alignSelf="center"
        color={darkMode ? '$textInvertPrimary' : '$textPrimary'}
      >
        {children}
      </Text>
    ),
    headerBackVisible: false,
    headerLeft: modalMode ? nothing : () => <IconButton icon="ChevronLeftIcon" ml={8} {...button} />,
    headerRight: modalMode ? () => <IconButton icon="CloseIcon" mr="$8" {...button} /> : nothing,
  };
}

const getTransparentHeaderOptions = (navigation: Navigation): NativeStackNavigationOptions => ({
  title: '',
  headerShown: true,
  headerTransparent: true,
  // A header of our own: the phone's transparent bar would take the touches meant for the button.
  header: () => <FloatingCloseButton onPress={() => navigation.goBack()} />,
});

function FloatingCloseButton({onPress}: {onPress: () => void}) {
  const {top} = useSafeAreaInsets();
  return (
    <View style={[styles.floating, {top: 6 + (IS_IOS ? 0 : top)}]}>
      <IconButton
        icon="CloseIcon"
        variant="contained"
        onPress={onPress}
        {...getAccessibilityProps('button', 'close')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {backgroundColor: 'white'},
  // oxlint-disable-next-line vexia/no-raw-colors -- the dark bar is the same on every brand
  darkBar: {backgroundColor: '#1e2f2f'},
  title: {fontFamily: fontFaces.$semiBold, fontWeight: 'normal', fontSize: 16},
  floating: {position: 'absolute', right: 6, padding: 16},
});
