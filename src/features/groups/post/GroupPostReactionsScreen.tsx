import {YStack} from '@/ui';

export const GroupPostReactionsScreen = () => <YStack f={1} />;
