/*
 * Renders a link that can sit inside a paragraph and opens it on press. A failed opening ends in a
 * dialog, so the press handler has no rejection left to handle.
 */
import type {ReactNode} from 'react';
// oxlint-disable-next-line no-restricted-imports -- inside a paragraph, a link inherits the surrounding font and color
import {StyleSheet, Text} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';

import {openLink} from './openLink';

interface ClickableLinkProps {
  href: string;
  /**
   * Shown only when `children` is null or undefined.
   */
  text?: string;
  children?: ReactNode;
  variant?: 'underline' | 'underline-blue';
}

export function ClickableLink({href, text, children, variant = 'underline'}: ClickableLinkProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {showConfirmationDialog} = useConfirmationDialog();

  // `openLink` rejects for a missing or blocked scheme as well as when the system can't open the
  // link, and each of these cases leads to the same dialog.
  const open = () =>
    openLink(href).catch((error: unknown) => {
      console.error(error);
      showConfirmationDialog({headerText: t('cannot_open_link'), confirmButtonText: 'OK', onConfirm: () => undefined});
    });

  return (
    <Text
      accessibilityRole="link"
      onPress={() => void open()}
      style={[styles.underline, variant === 'underline-blue' && styles.blue]}
    >
      {children ?? text}
    </Text>
  );
}

const styles = StyleSheet.create({
  underline: {textDecorationLine: 'underline'},
  // oxlint-disable-next-line vexia/no-raw-colors -- the standard link color, whatever the coach's brand
  blue: {color: '#004df2'},
});
