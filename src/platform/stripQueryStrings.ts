import type {Breadcrumb} from './crashReports.types';

const strip = <Value>(value: Value) =>
  typeof value === 'string' ? value.replace(/(\w:\/\/[^\s?]*)\?\S*/g, '$1') : value;

/**
 * Removes query strings from URLs in crash reports. They can contain login tokens, or signatures that open private images.
 * `arguments` of console messages are removed completely, because `message` contains them too.
 */
export function stripQueryStrings<Crumb extends Partial<Breadcrumb>>({message, data = {}, ...breadcrumb}: Crumb) {
  const {arguments: _arguments, ...rest} = data;
  const strippedData = Object.fromEntries(Object.entries(rest).map(([name, value]) => [name, strip(value)]));
  return {...breadcrumb, message: strip(message), data: strippedData};
}
