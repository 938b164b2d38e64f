/*
 * Renders the buy form over a partly stubbed backend and checks that Continue shows why the
 * account can't hold the token. It runs once for an account of a wallet and once for a watched
 * one, because the two are given different reasons.
 */
import { fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createAccount } from '@chains/testing/testVault'
import { Page } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { renderPage } from '@kit/testing/renderPage'
import { FiatOrderForm } from './FiatOrderForm'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

vi.mock('@kit/states/jotai/contexts/accountSelector', async (load) => ({
  ...(await load<object>()),
  // The form would stop at its backup notice if the active wallet weren't backed up.
  useActiveAccount: () => ({ activeAccount: { wallet: { id: 'hd-1', type: 'hd', backuped: true } } }),
}))

/**
 * Bound before the spy takes the method's place, so that calls without a prepared answer still
 * reach the real one.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)

it.each([
  ['hd-1--mine', 'Add USD first'],
  ['watching--283--mine', /can’t hold this token yet/],
])('opens no order for a token that the account can’t hold: %s', async (id, reason) => {
  const networkId = 'algo--4160'
  const detail = { address: 'mine', displayAddress: 'mine', normalizedAddress: 'mine', baseAddress: 'mine' }
  const addressDetail = { ...detail, networkId, isValid: true, allowEmptyAddress: false }
  // The account carries the id of the case, and from that id the code tells whether it is watched.
  const answers: Record<string, unknown> = {
    'serviceAccount.getAccount': { ...createAccount({ id, address: 'mine' }), addressDetail },
    'serviceSwap.checkPayout': 'lacksToken',
  }
  const call = vi
    .spyOn(backgroundApiProxy, 'callBackground')
    .mockImplementation(async (key, ...args) => (key in answers ? answers[key] : ask(key, ...args)))
  const coin = { address: '7', name: 'Dollar', symbol: 'USD', decimals: 6, logoURI: '', isNative: false }
  const token = { ...coin, networkId, canBuy: true, canSell: false }
  renderPage(() => (
    <ThemeProvider>
      <Page>
        <FiatOrderForm
          type="buy"
          token={token}
          provider={{ name: 'Provider', logoURI: '' }}
          givenAccountId={id}
        />
      </Page>
      <FullWindowOverlayContainer />
    </ThemeProvider>
  ))
  // The button appears only once the account has loaded, so it has to be waited for.
  fireEvent.click(await screen.findByRole('button', { name: 'Continue' }))
  await screen.findByText(reason)
  // Looked at only after the reason has appeared. Any earlier, the check might still be running
  // and this would pass without proving anything.
  expect(call.mock.calls.map(([key]) => key)).not.toContain('serviceFiatCrypto.openOrder')
})
