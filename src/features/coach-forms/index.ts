export {useCheckInsScreens} from './check-ins/screens';
export {CheckInReminderWidget, CheckInWidget} from './check-ins/widgets';
export {useCoachFormScreens} from './screens';
