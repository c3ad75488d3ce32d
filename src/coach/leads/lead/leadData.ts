import {humanizeKey} from '@/i18n';

const GROUPS = ['workout', 'diet', 'general'];
/** Where an advertisement has led somebody from tells the coach nothing. */
const HIDDEN = ['ad_id', 'adset_id', 'campaign_id', 'placement', 'utm_source', 'utm_medium', 'fbclid', 'request_data'];

interface YesAndNo {
  yes: string;
  no: string;
}

type Answers = Record<string, unknown>;

const isAnswers = (value: unknown): value is Answers =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function toText(value: unknown, words: YesAndNo): string {
  if (value === null || value === undefined) return '';
  if (typeof value === 'boolean') return value ? words.yes : words.no;
  if (Array.isArray(value)) return value.map(item => toText(item, words)).join(', ');
  if (isAnswers(value))
    return Object.entries(value)
      .map(([key, item]) => `${key}: ${toText(item, words)}`)
      .join(', ');
  return String(value);
}

/** A question in the lead's own words stands as it is, the name of a field in plain ones: "Workouts per week". */
const toTitle = (key: string) => (/^[a-z]\w*$/.test(key) ? humanizeKey(key) : key);

/** The rows of what a lead has told: a web form sends it, in whatever shape. First what belongs to a group, then the rest. */
export function getLeadDataRows(data: unknown, words: YesAndNo) {
  const answers = isAnswers(data) ? data : {general: data};
  const isGroup = (key: string) => GROUPS.includes(key) && isAnswers(answers[key]);
  const grouped = GROUPS.filter(isGroup).flatMap(group => Object.entries(answers[group] as Answers));
  const rest = Object.entries(answers).filter(([key]) => !isGroup(key));
  return [...grouped, ...rest]
    .filter(([key]) => !HIDDEN.includes(key))
    .map(([key, value]) => ({title: toTitle(key), text: toText(value, words)}));
}
