import { expect, it } from 'vitest'
import { findOtherSite } from './findOtherSite'

const origin = 'https://shop.example'
const signIn = (site: string) =>
  `${site} wants you to sign in with your Ethereum account:\n0xAb\n\nURI: ${origin}`

it.each([
  [signIn('shop.example'), undefined],
  [signIn('https://shop.example'), undefined],
  [signIn('Shop.Example:443'), undefined],
  [signIn('bank.example'), 'bank.example'],
  [signIn('shop.example.bank.example'), 'shop.example.bank.example'],
  [signIn('shop.example:8443'), 'shop.example:8443'],
  [` \n${signIn('bank.example')}`, 'bank.example'],
  ['Good day', undefined],
  ['{"nonce":1,"type":"mail"}', undefined],
  ['{"address":"bc1q","nonce":1,"randomSeed":2,"timestamp":3,"type":"auth"}', 'Lightning Network'],
])('%s leads to another site: %s', (text, site) => {
  expect(findOtherSite({ text, origin })).toBe(site)
})
