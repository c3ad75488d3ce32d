/*
 * Places the shared second factor form in the coach-branded layout, with a way back.
 */
import {useNavigation} from '@react-navigation/native';
import type {ComponentProps} from 'react';

import {Button} from '@/ui';

import {SecondFactorForm} from '../components/SecondFactorForm';
import {CoachBrandedScreen} from './CoachBrandedScreen';
import {PoweredByRow} from './PoweredByRow';

/**
 * Defined outside the screen so that its identity is stable between renders. Props come last, so
 * the form can override the variant.
 */
const ResendButton = (props: ComponentProps<typeof Button>) => <Button colorVariant="ghost" {...props} />;

export function TwoFactorAuthenticationScreen() {
  const navigation = useNavigation();
  return (
    <CoachBrandedScreen
      testID="TwoFactorAuthenticationScreen"
      onBack={() => navigation.goBack()}
      footer={<PoweredByRow />}
    >
      <SecondFactorForm ResendButton={ResendButton} />
    </CoachBrandedScreen>
  );
}
