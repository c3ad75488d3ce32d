/*
 * Puts related settings rows on one card, with an optional heading above it and separators between
 * the rows.
 */
import {Children, Fragment, type ReactNode} from 'react';

import {Card, Separator, Text, YStack} from '@/ui';

interface SettingsGroupProps {
  heading?: string;
  /** Rows without dividers. Falsy children are skipped. */
  children: ReactNode;
}

export function SettingsGroup({heading, children}: SettingsGroupProps) {
  // `toArray` drops null, undefined and booleans, so a row hidden with `condition && <Row />`
  // leaves no stray separator. Three remaining rows get two separators; none means no card at all.
  const rows = Children.toArray(children);
  if (rows.length === 0) return null;
  return (
    <YStack gap="$12" mt={heading ? '$8' : undefined}>
      {heading && (
        <Text variant="title2" mx="$16" accessibilityRole="header">
          {heading}
        </Text>
      )}
      <Card p={0} overflow="hidden">
        {rows.map((row, index) => (
          <Fragment key={index}>
            {index > 0 && <Separator ml="$16" />}
            {row}
          </Fragment>
        ))}
      </Card>
    </YStack>
  );
}
