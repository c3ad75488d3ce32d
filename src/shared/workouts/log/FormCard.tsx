import type {ReactNode} from 'react';

import {Card, Text} from '@/ui';

interface FormCardProps {
  title: string;
  children: ReactNode;
}

/** One question about a workout. */
export const FormCard = ({title, children}: FormCardProps) => (
  <Card gap="$16">
    <Text variant="headline">{title}</Text>
    {children}
  </Card>
);
