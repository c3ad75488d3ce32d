import type {Breadcrumb} from './crashReports.types';

const cut = <Value>(value: Value) =>
  typeof value === 'string' ? value.replace(/(\w:\/\/[^\s?]*)\?\S*/g, '$1') : value;

/**
 * A breadcrumb whose addresses end before the "?": what follows signs people in, or opens their pictures without a login.
 * `arguments` are what was written to the console, which the message has as well.
 */
export function stripQueryStrings<Crumb extends Partial<Breadcrumb>>({message, data = {}, ...breadcrumb}: Crumb) {
  const {arguments: _arguments, ...rest} = data;
  const cutData = Object.fromEntries(Object.entries(rest).map(([name, value]) => [name, cut(value)]));
  return {...breadcrumb, message: cut(message), data: cutData};
}
