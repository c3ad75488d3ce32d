export {usePlanPdf} from './usePlanPdf';
