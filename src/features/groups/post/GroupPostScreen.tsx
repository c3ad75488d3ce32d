import {YStack} from '@/ui';

export const GroupPostScreen = () => <YStack f={1} />;
