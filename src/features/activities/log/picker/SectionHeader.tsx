/*
 * Shows a section's title, announced as a header by screen readers, or a placeholder bar while
 * loading is true.
 */
import {Stack, Text} from '@/ui';
import {Skeleton} from '@/ui/rows/Skeleton';

interface SectionHeaderProps {
  title: string;
  loading: boolean;
}

export const SectionHeader = ({title, loading}: SectionHeaderProps) => (
  <Stack pt="$16" pb="$4">
    {loading ? <Skeleton width={80} height={10} br="$12" mb="$4" /> : <Text accessibilityRole="header">{title}</Text>}
  </Stack>
);
