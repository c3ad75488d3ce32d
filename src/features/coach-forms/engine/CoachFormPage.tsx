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

// On Android the button stands below the questions, and both above the keyboard: it is counted there, and the phone itself
// keeps the focused field in the page that is left. Elsewhere the button rides on the keyboard alone.
const [Frame, Page] = IS_ANDROID ? [KeyboardStickyView, ScrollView] : [View, KeyboardAvoidingScrollView];

/** The whole screen of a running check-in, survey or health assessment, inside its `CoachFormProvider`. */
export function CoachFormPage(navigation: CoachFormNavigationProps) {
  const page = useRef<ScrollView>(null);
  return (
    <Frame style={styles.fill}>
      <CoachFormNavigation {...navigation} />
      <BackToTop page={page} />
      <Page
        ref={page}
        style={styles.fill}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        bounces={false}
      >
        {/* Clear of the button, which is higher with enlarged words. */}
        <YStack fg={1} px="$16" pt="$8" pb={56 + 24 * getTextScale()} gap="$32">
          <CoachFormProgressBar_Redesigned />
          <CoachFormBody_Redesigned />
        </YStack>
      </Page>
      <CoachFormContinueButton />
    </Frame>
  );
}

/** A new step begins at its question, however far down the last one was left. */
export function BackToTop({page}: {page: RefObject<ScrollView | null>}) {
  const {activeStep, completed} = useCoachFormContext().stepper;
  useEffect(() => page.current?.scrollTo({y: 0, animated: false}), [activeStep, completed, page]);
  return null;
}

const styles = StyleSheet.create({fill: {flex: 1}, content: {flexGrow: 1}});
