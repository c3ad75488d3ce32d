import {YStack} from '@/ui';

export const CommunicationScreen = () => <YStack f={1} />;
