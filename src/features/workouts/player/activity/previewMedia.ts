// oxlint-disable-next-line vexia/import-direction -- until it stands in shared/workouts
export {getExerciseInfoMedia} from '@/features/training/exercise/exerciseInfoMedia';
