/*
 * Tests the functions that need neither a view nor the background: planning and filtering for a
 * device, turning accounts into text, and reading the first number. createAccounts builds the
 * accounts from lists of indexes, with ids such as A3 that the filter compares.
 */
import { expect, it } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'
import { keepExistingAccounts, planExistingAccounts } from './existingAccounts'
import { listExported, toExportedText } from './listExported'
import { toStartIndex } from './toStartIndex'

/** `{ A: [0, 3] }` are the first and the fourth account of type A. */
const createAccounts = (indexes: Record<string, number[]>): WalletAccountsByDeriveType =>
  Object.fromEntries(
    Object.entries(indexes).map(([deriveType, ofType]) => [
      deriveType,
      ofType.map((pathIndex) => ({
        deriveType,
        deriveInfo: { template: '', coinType: '', label: `Type ${deriveType}` },
        account: {
          id: `${deriveType}${pathIndex}`,
          name: `Account ${pathIndex + 1}`,
          pathIndex,
          path: '',
          coinType: '',
          impl: '',
          pub: '',
          // As on chains where an account has an address for each network.
          address: '',
          addresses: {},
          displayAddress: `address ${deriveType}${pathIndex}`,
        },
      })),
    ]),
  )

// The plan joins the indexes of both types into 0 and 3. The device then also returns B3, which is
// dropped, and type C, whose key stays with an empty list because accounts are filtered and types
// are not.
it('a device confirms the accounts that there are, and adds none', () => {
  const existing = createAccounts({ A: [0, 3], B: [0] })
  expect(planExistingAccounts({ existing, networkId: 'evm--1' })).toEqual({
    indexes: [0, 3],
    customNetworks: [
      { networkId: 'evm--1', deriveType: 'A' },
      { networkId: 'evm--1', deriveType: 'B' },
    ],
  })
  const derived = createAccounts({ A: [0, 3], B: [0, 3], C: [0] })
  expect(keepExistingAccounts({ derived, existing })).toEqual({ ...existing, C: [] })
})

// An empty type does not count, so A alone gets no title. Two filled types get titles and a blank
// line between them, and none at the end.
it('address types stand apart where there are several', () => {
  const toText = (accounts: WalletAccountsByDeriveType) =>
    toExportedText(listExported(accounts, appLocale.intl))
  expect(toText(createAccounts({ A: [0, 1], B: [] }))).toBe('address A0\naddress A1')
  expect(toText(createAccounts({ A: [0], B: [0] }))).toBe('Type A\naddress A0\n\nType B\naddress B0')
  expect(toText({})).toBe('')
})

// 2147483547 lies one below the cap and stays as it is; the much longer number is cut to the cap.
it.each([
  ['12a3', '123'],
  ['007', '7'],
  ['0', ''],
  ['x', ''],
  ['2147483547', '2147483547'],
  ['99999999999999999999999', '2147483548'],
])('the first number %j becomes %j', (typed, kept) => {
  expect(toStartIndex(typed)).toBe(kept)
})
