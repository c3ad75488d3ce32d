/*
 * Fills a screen with an illustration, a message and the ways out of a failure: retry, go back,
 * the caller's own buttons and contacting support. An error passed in is reported after rendering,
 * and the report's id then appears at the bottom and goes into the support email. Callers that
 * have reported the error already pass the id instead, which avoids a second report.
 */
import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useEffect, useState} from 'react';

import {triggerRetry} from '@/core/retryTrigger';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Button, Text, YStack} from '@/ui';
import {ErrorIllustration} from '@/ui/illustrations/ErrorIllustration';
import {MealErrorIllustration} from '@/ui/illustrations/MealErrorIllustration';
import type {StackProps} from '@/ui/layout/Stack';

import {ContactSupportButton} from './ContactSupportButton';

interface ErrorScreenProps extends StackProps {
  /** More buttons. */
  children?: ReactNode;
  /** Sent as a crash report. Its id is displayed. */
  error?: unknown;
  /** Tag for the crash report. */
  module?: string;
  /** Id of a crash report that was sent already. */
  exceptionId?: string | null;
  /**
   * Accepts any string, but only 'meal' changes the illustration. The intersection with `{}` keeps
   * 'meal' in editor suggestions.
   */
  variant?: 'meal' | (string & {});
  /** Replaces the illustration. */
  errorImage?: ReactNode;
  title?: string;
  body?: string;
  onPressRetry?: () => void;
  retryLabel?: string;
  showGoBackButton?: boolean;
}

/** For screens whose data failed to load. */
export function ErrorScreen({
  error,
  module,
  exceptionId: sentId = null,
  variant,
  errorImage,
  title,
  body,
  onPressRetry,
  retryLabel,
  showGoBackButton = true,
  children,
  ...props
}: ErrorScreenProps) {
  const {t} = useMobileTranslation();
  // Called even if the back button is hidden, so the screen must be rendered inside a navigation
  // container.
  const navigation = useNavigation();
  const [reportedId, setReportedId] = useState<string | null>(null);
  // The id of a report sent from here wins over the one passed in.
  const exceptionId = reportedId ?? sentId;
  // Errors are compared by identity: a rerender with the same object sends nothing, but a new
  // object with the same message is reported again. Callers should therefore pass a stable error.
  useEffect(() => {
    // oxlint-disable-next-line react/set-state-in-effect -- the report's id is only known after sending it
    if (error) setReportedId(crashReports.captureException(error, module ? {tags: {module}} : undefined));
  }, [error, module]);

  // Besides the caller's own retry, this wakes other failed content, such as an ErrorBoundary with
  // `autoRetry`.
  const retry = () => {
    onPressRetry?.();
    triggerRetry();
  };

  // `props` comes after the defaults, so callers can override the background or padding.
  return (
    <YStack f={1} bg="$surfacePrimary" px="$24" {...props}>
      <YStack f={1} ai="center" jc="center" gap="$24" py="$24">
        {errorImage ?? (variant === 'meal' ? <MealErrorIllustration /> : <ErrorIllustration />)}
        <YStack gap="$4" ai="center">
          <Text variant="headline" ta="center" accessibilityRole="header">
            {title ?? t('error.something_went_wrong')}
          </Text>
          <Text color="$textSecondary" ta="center">
            {body ?? t('error.load')}
          </Text>
        </YStack>
        <YStack gap="$8" miw={200}>
          {onPressRetry && <Button text={retryLabel ?? t('common.try_again')} onPress={retry} />}
          {showGoBackButton && (
            <Button
              colorVariant="secondary"
              text={t('common.go_back')}
              startComponent={<Button.Icon name="ChevronLeftIcon" />}
              onPress={() => navigation.goBack()}
            />
          )}
          {children}
        </YStack>
      </YStack>
      <YStack ai="center" pb={40}>
        <ContactSupportButton exceptionId={exceptionId} />
        {exceptionId && (
          <Text variant="caption1" color="$textSecondary" ta="center" selectable maxFontSizeMultiplier={1.3}>
            {exceptionId}
          </Text>
        )}
      </YStack>
    </YStack>
  );
}
