import {type RefObject, useEffect, useRef} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {IS_ANDROID} from '@/platform/target';
import {KeyboardAvoidingScrollView, KeyboardStickyView} from '@/shared/screen';
import {YStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

import {useCoachFormContext} from '../model/CoachFormContext';

import {CoachFormBody_Redesigned} from './CoachFormBody';
import {CoachFormContinueButton} from './CoachFormContinueButton';
import {CoachFormNavigation, type CoachFormNavigationProps} from './CoachFormNavigation';
import {CoachFormProgressBar_Redesigned} from './CoachFormProgressBar_Redesigned';

// On Android, the page and the button move above the keyboard together, and the system keeps the focused field visible.
// Elsewhere, only the button moves with the keyboard.
const [Frame, Page] = IS_ANDROID ? [KeyboardStickyView, ScrollView] : [View, KeyboardAvoidingScrollView];

export function CoachFormPage(navigation: CoachFormNavigationProps) {
  const page = useRef<ScrollView>(null);
  return (
    <Frame style={styles.fill}>
      <CoachFormNavigation {...navigation} />
      <ScrollToTopOnStepChange page={page} />
      <Page
        ref={page}
        style={styles.fill}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        bounces={false}
      >
        {/* Leaves space for the button, which grows with the text size. */}
        <YStack fg={1} px="$16" pt="$8" pb={56 + 24 * getTextScale()} gap="$32">
          <CoachFormProgressBar_Redesigned />
          <CoachFormBody_Redesigned />
        </YStack>
      </Page>
      <CoachFormContinueButton />
    </Frame>
  );
}

export function ScrollToTopOnStepChange({page}: {page: RefObject<ScrollView | null>}) {
  const {activeStep, completed} = useCoachFormContext().stepper;
  useEffect(() => page.current?.scrollTo({y: 0, animated: false}), [activeStep, completed, page]);
  return null;
}

const styles = StyleSheet.create({fill: {flex: 1}, content: {flexGrow: 1}});
