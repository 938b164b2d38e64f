/*
 * Tests the claim through its rendered button and the search for a Tron account through its
 * result. Both replace callBackground, through which the service calls go, so no real request is
 * made; the spies are restored after each test.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, expect, it, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EnergyClaim } from './claim/EnergyClaim'
import { findClaimTarget } from './claim/findClaimTarget'

afterEach(() => vi.restoreAllMocks())

const { trx, eth } = presetNetworksMap
const accountOf = (id: string) => ({ id, address: 'TXnEZS' }) as NetworkAccount
const tronAccount = accountOf("hd-1--m/44'/195'/0'/0/0")

it('says why a claim was refused, and counts one in a day', async () => {
  // The first request is refused with 'Sold out', and any later one succeeds.
  const claim = vi.fn(async () => ({})).mockRejectedValueOnce(new KelvraLocalError('Sold out'))
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name === 'serviceAccountProfile.sendProxyRequestWithTrxRes' ? claim() : undefined,
  )
  const show = () =>
    render(
      <RawIntlProvider value={appLocale.intl}>
        <EnergyClaim account={accountOf('hd-1--0')} network={trx} />
      </RawIntlProvider>,
    )
  const { unmount } = show()
  const press = async () => {
    await screen.findByText('You can claim once in 24 hours')
    fireEvent.click(screen.getByRole('button', { name: 'Claim' }))
  }
  await press()
  await screen.findByText('Sold out')
  await press()
  await screen.findByText('Claimed')
  // A fresh mount forgets hasClaimed, so the button reads 'Claim' again and only the stored time
  // holds it back.
  unmount()
  show()
  await screen.findByText(/^You can claim again from/)
  fireEvent.click(screen.getByRole('button', { name: 'Claim' }))
  // The refused and the granted request make two; the last click, on a disabled button, must not
  // add a third.
  expect(claim).toHaveBeenCalledTimes(2)
})

// The last column gives whether a claim is possible and whether an account is found. The watched
// address has the one but not the other, [false, true].
test.each([
  ['a watched Tron address', 'watching--195--TXnEZS', trx, [false, true]],
  ['an imported Tron account', 'imported--195--TXnEZS', trx, [true, true]],
  ['an imported account elsewhere', 'imported--60--0xa', eth, [false, false]],
  ['a Tron account', "hd-1--m/44'/195'/0'/0/0", trx, [true, true]],
  ['an account elsewhere', "hd-1--m/44'/60'/0'/0/0", eth, [true, true]],
])('%s', async (_name, id, network, [isAvailable, hasAccount]) => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
    if (name === 'serviceNetwork.getNetwork') return trx
    // Lets the lookup succeed for the last row, whose account is on Ethereum and has to be traced
    // to its Tron address.
    return name === 'serviceAccount.getAccountsByIndexedAccounts' ? { accounts: [tronAccount] } : undefined
  })
  const target = await findClaimTarget({
    account: accountOf(id),
    network,
    indexedAccount: undefined,
    wallet: undefined,
  })
  expect([target.isClaimResourceAvailable, Boolean(target.account)]).toEqual([isAvailable, hasAccount])
  // The network comes with the account or not at all, and it is Tron even where the choice was on
  // Ethereum.
  expect(target.network).toBe(hasAccount ? trx : undefined)
})
