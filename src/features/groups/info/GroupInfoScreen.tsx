import {YStack} from '@/ui';

export const GroupInfoScreen = () => <YStack f={1} />;
