import {keyValueStore} from '@/platform/keyValueStore';

import {getBaseUrlForRegion, getOtherRegion, getPrivacyPolicyURL, getRegion, setRegion} from './region';

describe('region', () => {
  it.each([
    ['US', 'US'],
    ['eu', 'EU'],
    ['', 'EU'],
  ])('reads the stored text "%s" as %s', (stored, region) => {
    setRegion(stored);
    expect(getRegion()).toBe(region);
    expect(getBaseUrlForRegion()).toBe(region === 'US' ? 'https://us.test' : 'https://eu.test');
  });

  it('starts in the EU', () => {
    keyValueStore.remove('region');
    expect(getRegion()).toBe('EU');
  });

  it('gives the other region', () => {
    expect([getOtherRegion('EU'), getOtherRegion('US'), getOtherRegion('?')]).toEqual(['US', 'EU', 'US']);
  });

  it('finds the data policy where the build lives, whatever region is stored', () => {
    setRegion('US');
    expect(getPrivacyPolicyURL('42')).toBe('https://eu.test/42/data-policy?locale=da-DK');
  });
});
