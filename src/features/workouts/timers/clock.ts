// Both players count alike.
// oxlint-disable-next-line vexia/import-direction -- until it stands in shared/
export {useTimer} from '@/features/training/timers/useTimer';
// oxlint-disable-next-line vexia/import-direction -- until it stands in shared/
export {useTimerBar} from '@/features/training/timers/useTimerBar';
