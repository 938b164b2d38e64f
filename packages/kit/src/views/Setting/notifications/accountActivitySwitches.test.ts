/*
 * Checks which accounts `switchWallet` leaves on when a wallet is turned on with limited places.
 */
import { expect, test } from 'vitest'
import type { AccountActivitySettings } from '@shared/types/notification'
import { switchWallet } from './accountActivitySwitches'

const walletId = 'hd-1'
/**
 * One letter each, so that a string such as `bd` can stand for a set of accounts.
 */
const accountIds = ['a', 'b', 'c', 'd', 'e']

const turnOn = (wasOn: string, freePlaces: number) => {
  const accounts = Object.fromEntries(accountIds.map((id) => [id, { enabled: wasOn.includes(id) }]))
  const settings: AccountActivitySettings = { [walletId]: { enabled: false, accounts } }
  const next = switchWallet({ settings, walletId, accountIds, enabled: true, freePlaces })
  return accountIds.filter((id) => next[walletId].accounts[id].enabled).join('')
}

// With `bd` on before and 1 place, the earlier choice is cut after its first account, which leaves
// `b`.
test.each([
  { wasOn: 'abcde', freePlaces: 3, isOn: 'abc' },
  { wasOn: 'bd', freePlaces: 3, isOn: 'bd' },
  { wasOn: 'bd', freePlaces: 1, isOn: 'b' },
  { wasOn: '', freePlaces: 2, isOn: 'ab' },
])('a wallet of which "$wasOn" were on turns on "$isOn" where $freePlaces more may be', (row) => {
  expect(turnOn(row.wasOn, row.freePlaces)).toBe(row.isOn)
})
