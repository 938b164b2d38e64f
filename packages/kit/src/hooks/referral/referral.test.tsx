/*
 * Checks which wallets get an account to bind with, and what the hook concludes from the stored
 * record and the server. Both tables run against a mocked `callBackground`, which answers by
 * method name and notes each name it was asked for.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCheckWalletReferralCodeBound } from '@kit/views/Perp/inviteeRewards/useCheckWalletReferralCodeBound'
import { getReferralCodeWalletInfo } from './useGetReferralCodeWalletInfo'

afterEach(() => vi.restoreAllMocks())

/**
 * Keys are the network id, a space and the account id. `hw-hidden` and `watching` have addresses
 * here, so their missing info comes from the checks on the wallet and not from a failed lookup.
 * `hw-btc` has one on both networks, which shows that the Bitcoin one is preferred.
 */
const accounts: Record<string, string | undefined> = {
  "evm--1 hd-1--m/44'/60'/0'/0/0": '0xhd',
  "evm--1 hw-hidden--m/44'/60'/0'/0/0": '0xhidden',
  "evm--1 hw-btc--m/44'/60'/0'/0/0": '0xbtc',
  "btc--0 hw-btc--m/86'/0'/0'": 'bc1p',
  "evm--1 watching--m/44'/60'/0'/0/0": '0xwatched',
}

/** Answers as the background would, and tells what was asked. */
const answer = (answers: Record<string, unknown> = {}) => {
  const asked: string[] = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, ...args) => {
    const [{ walletId, accountId, networkId }] = args as Record<string, string>[]
    asked.push(name)
    // Tests for the key and not the value, so that a case can answer `undefined` or `false` on
    // purpose.
    if (name in answers) return answers[name]
    if (name.endsWith('getWallet')) {
      return { id: walletId, passphraseState: walletId === 'hw-hidden' ? 'ab' : undefined }
    }
    if (name.endsWith('isBtcOnlyWallet')) return walletId === 'hw-btc'
    const address = accounts[`${networkId} ${accountId}`]
    // An unknown account rejects, as for `hd-2`, and so does a method without a prepared answer.
    if (!name.endsWith('getAccount') || !address) throw new Error(`No answer to ${name}`)
    return { address, pub: `pub of ${address}` }
  })
  return asked
}

test.each([
  ['hd-1', ['evm--1', '0xhd']],
  ['hw-btc', ['btc--0', 'bc1p']],
  ['hd-2', undefined],
  ['hw-hidden', undefined],
  ['watching', undefined],
  [undefined, undefined],
])('wallet %s is bound by %o', async (walletId, expected) => {
  answer()
  const info = await getReferralCodeWalletInfo(walletId)
  expect(info ? [info.networkId, info.address] : undefined).toEqual(expected)
})

/**
 * Full method names, as they are both keys of the answers and compared with the names asked for.
 */
const [record, isBound] = [
  'serviceReferralCode.getWalletReferralCode',
  'serviceReferralCode.checkWalletIsBoundReferralCode',
]

// A stored record decides without the server. With `isBound: false` it asks for a binding only if
// it also has a `walletId`. Without a record the server is asked, and in the last row that call
// rejects, which leaves both answers false.
test.each([
  ['watching', {}, [false, false], false],
  ['hw-hidden', {}, [false, false], false],
  ['hd-1', { [record]: { walletId: 'hd-1', isBound: true } }, [true, false], false],
  ['hd-1', { [record]: { walletId: 'hd-1', isBound: false } }, [true, true], false],
  ['hd-1', { [record]: { isBound: false } }, [true, false], false],
  ['hd-1', { [record]: undefined, [isBound]: false }, [true, true], true],
  ['hd-1', { [record]: undefined }, [false, false], true],
])('wallet %s with %o: can and should be bound: %o', async (walletId, answers, expected, asksServer) => {
  const asked = answer(answers)
  const { result } = renderHook(() => useCheckWalletReferralCodeBound({ walletId }))
  // The hook gets its answers asynchronously, so its values are compared only after loading has
  // ended.
  await waitFor(() => expect(result.current.isLoadingReferralCodeButton).toBe(false))
  const { isWalletSupported, shouldBoundReferralCode } = result.current
  expect([isWalletSupported, shouldBoundReferralCode]).toEqual(expected)
  expect(asked.includes(isBound)).toBe(asksServer)
})
