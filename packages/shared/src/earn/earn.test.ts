/*
 * Checks two things that take text from outside: `readEarnPermit`, which must accept the wanted
 * permission and refuse any that differs, and the lookups of `earnHelpers`, which must see through
 * different spellings. Nothing is mocked, and no server is asked.
 */
import { expect, it } from 'vitest'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import { earnHelpers } from './earnHelpers'
import { readEarnPermit } from './readEarnPermit'

const address = (digit: string) => `0x${digit.repeat(40)}`
const wanted = { chainId: '1', owner: address('a'), token: address('b'), spender: address('c'), value: 5n }

/**
 * Writes a request that fits `wanted` unless told otherwise: `domain` and `message` are merged
 * into their defaults, while other keys replace those at the top. The defaults differ from
 * `wanted` in form alone, such as B for b in addresses, '5' for 5n and the number 1 for '1', so a
 * comparison that is too strict fails here.
 */
const write = ({ domain = {}, message = {}, ...more }: Record<string, object | string> = {}) =>
  JSON.stringify({
    types: { Permit: [{ name: 'anything', type: 'address' }] },
    primaryType: 'Permit',
    domain: { name: 'Coin', version: '1', chainId: 1, verifyingContract: address('B'), ...Object(domain) },
    message: {
      owner: address('A'),
      spender: address('C'),
      value: '5',
      nonce: 0,
      deadline: '2000000000',
      ...Object(message),
    },
    ...more,
  })

it('has a permission signed only for the token, amount and spender that the form knows', () => {
  const permit = readEarnPermit(write(), wanted)
  // The nonce went in as a number and comes out as text; the deadline goes the other way.
  expect(permit).toMatchObject({ nonce: '0', deadline: 2_000_000_000 })
  // The types are those of tokens, whatever the server sent.
  expect(JSON.parse(permit?.message ?? '').types.Permit).toHaveLength(5)

  // Each of the first seven changes a single field. '{}' parses but has no primary type, and 'Sign
  // in' isn't JSON at all, which must give undefined and not an exception.
  const others = [
    write({ message: { spender: address('d') } }),
    write({ message: { value: '6' } }),
    write({ message: { owner: address('d') } }),
    write({ message: { deadline: 'never' } }),
    write({ domain: { verifyingContract: address('d') } }),
    write({ domain: { chainId: 10 } }),
    write({ primaryType: 'Order' }),
    '{}',
    'Sign in',
  ]
  for (const other of others) expect(readEarnPermit(other, wanted)).toBeUndefined()
})

it('knows providers and symbols however a link writes them', () => {
  const { getEarnProviderEnumKey, isVaultBasedProvider, normalizeToEarnSymbol } = earnHelpers
  expect(getEarnProviderEnumKey('test-lending')).toBe(EEarnProviderEnum.TestLending)
  expect(getEarnProviderEnumKey('bank')).toBeUndefined()
  expect(isVaultBasedProvider({ providerName: 'MORPHO' })).toBe(true)
  expect(isVaultBasedProvider({ providerName: 'lido' })).toBe(false)
  // Symbols are matched without regard to case, but come back in the app's own writing.
  expect(normalizeToEarnSymbol('usde')).toBe('USDe')
  expect(normalizeToEarnSymbol('doge')).toBeUndefined()
})
