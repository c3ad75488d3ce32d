import {humanizeKey} from '@/i18n';

const GROUPS = ['workout', 'diet', 'general'];
/** Tracking parameters of advertisements. */
const HIDDEN_FIELDS = [
  'ad_id',
  'adset_id',
  'campaign_id',
  'placement',
  'utm_source',
  'utm_medium',
  'fbclid',
  'request_data',
];

interface YesNoLabels {
  yes: string;
  no: string;
}

type Answers = Record<string, unknown>;

const isAnswers = (value: unknown): value is Answers =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function toText(value: unknown, labels: YesNoLabels): string {
  if (value === null || value === undefined) return '';
  if (typeof value === 'boolean') return value ? labels.yes : labels.no;
  if (Array.isArray(value)) return value.map(item => toText(item, labels)).join(', ');
  if (isAnswers(value))
    return Object.entries(value)
      .map(([key, item]) => `${key}: ${toText(item, labels)}`)
      .join(', ');
  return String(value);
}

/** Turns field names into text, such as "Workouts per week", and keeps full questions as they are. */
const toTitle = (key: string) => (/^[a-z]\w*$/.test(key) ? humanizeKey(key) : key);

/** Web forms send this data in any shape. Known groups come first. */
export function getLeadDataRows(data: unknown, labels: YesNoLabels) {
  const answers = isAnswers(data) ? data : {general: data};
  const isGroup = (key: string) => GROUPS.includes(key) && isAnswers(answers[key]);
  const grouped = GROUPS.filter(isGroup).flatMap(group => Object.entries(answers[group] as Answers));
  const rest = Object.entries(answers).filter(([key]) => !isGroup(key));
  return [...grouped, ...rest]
    .filter(([key]) => !HIDDEN_FIELDS.includes(key))
    .map(([key, value]) => ({title: toTitle(key), text: toText(value, labels)}));
}
