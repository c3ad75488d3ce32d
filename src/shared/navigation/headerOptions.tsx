/*
 * Turns a screen's `headerVariant` into options for the native stack. `getHeaderOptions` picks a
 * builder for the variant, and the navigator spreads the screen's own options over the result. The
 * "primary" and "transparent-close" variants replace the whole header with a component, which then
 * has to deal with the status bar itself; the others adjust the native header. The buttons added
 * here leave the screen through `goBack`.
 */
import type {NativeStackNavigationOptions} from '@react-navigation/native-stack';
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {PrimaryHeader} from '@/shared/screen';
import {IconButton, Text} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {fontFaces} from '@/ui/theme/tokens';

export interface StackScreenOptions extends NativeStackNavigationOptions {
  /** Without a variant, the header only has a title. */
  headerVariant?: 'primary' | 'secondary' | 'transparent-close';
  /** For the "secondary" header. */
  headerColorVariant?: 'light' | 'dark';
}

interface Navigation {
  goBack: () => void;
}

const renderNothing = () => null;

/** The header options of a screen's `headerVariant`. The screen's own options override them. */
export function getHeaderOptions(options: StackScreenOptions, navigation: Navigation): NativeStackNavigationOptions {
  // Only the exact value "modal" counts; other presentations, such as "fullScreenModal", get the
  // header of an ordinary screen.
  const modalMode = options.presentation === 'modal';
  switch (options.headerVariant) {
    case 'transparent-close':
      return getTransparentHeaderOptions(navigation);
    case 'primary':
      return getPrimaryHeaderOptions({modalMode});
    case 'secondary':
      // `headerLeft` is called here just to see whether it returns an element, so it must work as
      // a plain function, without hooks. For a modal, returning null keeps the label "back", while
      // returning a text gives "close".
      return getSecondaryHeaderOptions(navigation, {
        darkMode: options.headerColorVariant === 'dark',
        modalMode,
        // A modal with several steps has its own back button on the left.
        label: modalMode && options.headerLeft?.({}) ? 'close' : 'back',
      });
    default:
      return getDefaultHeaderOptions(options);
  }
}

/**
 * A screen without a variant gets no way back in its header, so it has to bring its own
 * `headerLeft` if it needs one.
 */
const getDefaultHeaderOptions = ({title}: StackScreenOptions): NativeStackNavigationOptions => ({
  headerTitleStyle: styles.title,
  // For an empty title, the stack would render an empty heading.
  ...(title === '' && {headerTitle: renderNothing}),
  headerLeft: renderNothing,
  headerBackVisible: false,
});

const getPrimaryHeaderOptions = ({modalMode}: {modalMode: boolean}): NativeStackNavigationOptions => ({
  // The stack passes in these `options` when it renders the header, with the screen's own already
  // merged, so `title` and `headerRight` are the screen's values.
  header: ({options}) => (
    <BelowStatusBar modalMode={modalMode}>
      <PrimaryHeader title={options.title} modalMode={modalMode} headerRight={options.headerRight?.({})} />
    </BelowStatusBar>
  ),
});

interface BelowStatusBarProps {
  modalMode: boolean;
  children: React.ReactNode;
}

function BelowStatusBar({modalMode, children}: BelowStatusBarProps) {
  // With an inset of 47, a modal on iOS gets a padding of 0; other screens, and modals on other
  // platforms, get 47.
  const {top} = useSafeAreaInsets();
  // On iOS, a modal starts below the status bar.
  return <View style={[styles.bar, {paddingTop: IS_IOS && modalMode ? 0 : top}]}>{children}</View>;
}

function getSecondaryHeaderOptions(
  navigation: Navigation,
  {darkMode, modalMode, label}: {darkMode: boolean; modalMode: boolean; label: string},
): NativeStackNavigationOptions {
  // Shared by both positions: a modal shows the close icon on the right, any other screen the
  // chevron on the left. `as const` keeps `variant` a literal type, which a plain string would not
  // satisfy.
  const button = {
    variant: darkMode ? 'primaryLight' : 'primary',
    onPress: () => navigation.goBack(),
    ...getAccessibilityProps('button', label),
  } as const;
  return {
    headerStyle: darkMode ? styles.darkBar : styles.bar,
    headerTitleAlign: 'center',
    // `children` is the title. Without one, the heading role is dropped, so that screen readers
    // don't find an empty heading.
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
    headerLeft: modalMode ? renderNothing : () => <IconButton icon="ChevronLeftIcon" ml={8} {...button} />,
    headerRight: modalMode ? () => <IconButton icon="CloseIcon" mr="$8" {...button} /> : renderNothing,
  };
}

/**
 * `headerTransparent` lets the content start at the top of the screen, underneath the button.
 */
const getTransparentHeaderOptions = (navigation: Navigation): NativeStackNavigationOptions => ({
  title: '',
  headerShown: true,
  headerTransparent: true,
  // The native transparent header would block taps on the button.
  header: () => <FloatingCloseButton onPress={() => navigation.goBack()} />,
});

function FloatingCloseButton({onPress}: {onPress: () => void}) {
  // With an inset of 24, the button's box starts at 6 + 24 = 30; on iOS it starts at 6, whatever
  // the inset.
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
