/*
 * Checks how the stored region selects the base URL, what is used without a valid one, and that
 * the privacy policy link depends on the build instead.
 */
import {keyValueStore} from '@/platform/keyValueStore';

import {getBaseUrlForRegion, getOtherRegion, getPrivacyPolicyURL, getRegion, setRegion} from './region';

describe('region', () => {
  it.each([
    ['US', 'US'],
    ['eu', 'EU'],
    ['', 'EU'],
  ])('reads the stored region "%s" as %s', (stored, region) => {
    // `setRegion` stores any text unchecked. `getRegion` validates it, and case matters: "eu" is
    // no match and reads as the default.
    setRegion(stored);
    expect(getRegion()).toBe(region);
    expect(getBaseUrlForRegion()).toBe(region === 'US' ? 'https://us.test' : 'https://eu.test');
  });

  it('defaults to the EU', () => {
    keyValueStore.remove('region');
    expect(getRegion()).toBe('EU');
  });

  it('getOtherRegion returns the other region', () => {
    expect([getOtherRegion('EU'), getOtherRegion('US'), getOtherRegion('?')]).toEqual(['US', 'EU', 'US']);
  });

  it('links to the privacy policy in the build’s region, whatever region is stored', () => {
    setRegion('US');
    expect(getPrivacyPolicyURL('42')).toBe('https://eu.test/42/data-policy?locale=da-DK');
  });
});
