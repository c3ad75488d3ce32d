export {useHasUnseenLeads} from './list/leadListVisit';
export {getLeadListScreen, useLeadScreens} from './screens';
