/*
 * Checks which sign-in texts count as leading to a site other than the one that asks, and when
 * that site lies above the asking one. Both tables build their texts with `signIn`.
 */
import { expect, it } from 'vitest'
import { findOtherSite, isSignInAbove } from './findOtherSite'

const origin = 'https://shop.example'
const signIn = (site: string) =>
  `${site} wants you to sign in with your Ethereum account:\n0xAb\n\nURI: ${origin}`

// The third column is the site that asks, shop.example over https if left out. Names must match at
// a dot: workshop.example ends with the letters of shop.example, but not with ".shop.example", so
// it is another site. Case and the default port 443 make no difference, but port 8443 does.
it.each<[text: string, site: string | undefined, asking?: string]>([
  [signIn('shop.example'), undefined],
  [signIn('https://shop.example'), undefined],
  [signIn('Shop.Example:443'), undefined],
  [signIn('www.shop.example'), undefined],
  [signIn('app.shop.example'), undefined],
  [signIn('shop.example'), undefined, 'https://www.shop.example'],
  [signIn('shop.example'), undefined, 'https://app.shop.example'],
  [signIn('shop.example'), 'shop.example', 'https://workshop.example'],
  [signIn('shop.example'), 'shop.example', 'https://www.example'],
  [signIn('workshop.example'), 'workshop.example'],
  [signIn('bank.example'), 'bank.example'],
  [signIn('shop.example.bank.example'), 'shop.example.bank.example'],
  [signIn('shop.example:8443'), 'shop.example:8443'],
  [` \n${signIn('bank.example')}`, 'bank.example'],
  ['Good day', undefined],
  ['{"nonce":1,"type":"mail"}', undefined],
  ['{"address":"bc1q","nonce":1,"randomSeed":2,"timestamp":3,"type":"auth"}', 'Lightning Network'],
])('%s leads to another site: %s', (text, site, asking = origin) => {
  expect(findOtherSite({ text, origin: asking })).toBe(site)
})

// The www name counts as the same site and not as one beneath it, hence `false`.
it.each([
  // It may belong to anybody who was given a place there.
  ['https://guest.shop.example', true],
  ['https://www.shop.example', false],
  ['https://shop.example', false],
  ['https://workshop.example', false],
])('%s asks for a sign-in to the site above it: %s', (asking, expected) => {
  expect(isSignInAbove({ text: signIn('shop.example'), origin: asking })).toBe(expected)
})
