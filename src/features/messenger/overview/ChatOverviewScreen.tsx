import {YStack} from '@/ui';

export const ChatOverviewScreen = () => <YStack f={1} />;
