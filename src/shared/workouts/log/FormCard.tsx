/*
 * Lays out a headline with the given form content below it in a card.
 */
import type {ReactNode} from 'react';

import {Card, Text} from '@/ui';

interface FormCardProps {
  title: string;
  children: ReactNode;
}

export const FormCard = ({title, children}: FormCardProps) => (
  <Card gap="$16">
    <Text variant="headline">{title}</Text>
    {children}
  </Card>
);
