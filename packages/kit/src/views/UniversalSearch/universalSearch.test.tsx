/*
 * Drives the real search component through typing and clicking, with background services and
 * storage behind it and the server call replaced by a spy. The setup that runs once makes a
 * password, a wallet with a second account and a selected account, and the tests share them along
 * with whatever they store. Before each test the page is rendered anew and the server call set to
 * fail, so a test that needs an answer has to supply it. Results are read from the screen, from
 * storage and from the calls that the spies recorded.
 */
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EPasswordMode } from '@shared/enums/password'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { UniversalSearchWithProvider } from './UniversalSearchWithProvider'

const { serviceAccount, servicePassword, simpleDb, backgroundApi } = backgroundApiProxy
const slot = { sceneName: EAccountSelectorSceneName.home, num: 0 }
const { eth } = presetNetworksMap
const phrase = 'test test test test test test test test test test test junk'
const gold: MarketTokenDetail = {
  networkId: eth.id,
  address: '0x0b095bc503caee9c560e6f58da009fad276d4123',
  isNative: false,
  name: 'Test gold',
  symbol: 'tGOLD',
  decimals: 18,
  logoUrl: '',
  price: '80',
  liquidity: '1000',
  holders: 2,
  lastUpdated: 1,
}

const encode = (text: string) => servicePassword.encodeSensitiveText({ text })
/**
 * Besides standing in for the server, the spy records its arguments, which the private key test
 * searches for the key.
 */
const callServer = vi.spyOn(backgroundApi, 'callServer')
const openMarketToken = vi.fn()

beforeAll(async () => {
  // All preset networks are there, and no server is asked for them.
  backgroundApi.serviceCustomRpc.isLocalStart = false
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  // Navigation does nothing here, but its calls can still be counted.
  vi.spyOn(rootNavigationRef, 'dispatch').mockReturnValue()
  await servicePassword.setPassword(await encode('123456'), EPasswordMode.PASSCODE)
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  // Indexes start at 0 and the names shown at 1, so index 1 is `hd-1--1` in storage and "Account
  // 2" on the page.
  await serviceAccount.addIndexedAccount({ walletId: 'hd-1', indexes: [1] })
  const selectedAccount = {
    walletId: 'hd-1',
    indexedAccountId: 'hd-1--0',
    networkId: eth.id,
    deriveType: 'default',
  }
  // The home slot starts on index 0, so finding `hd-1--1` there later proves that the click
  // switched it.
  await simpleDb.accountSelector.saveSelectedAccount({ ...slot, selectedAccount })
})
beforeEach(() => {
  // The reset also drops an answer that an earlier test gave, such as the one with `gold`.
  callServer.mockReset().mockRejectedValue(new Error('offline'))
  render(
    <RawIntlProvider value={appLocale.intl}>
      <JotaiContextRootProviders />
      <FullWindowOverlayContainer />
      <UniversalSearchWithProvider openMarketToken={openMarketToken} openMarketCoin={vi.fn()} />
    </RawIntlProvider>,
  )
})
afterEach(cleanup)

const type = async (value: string) =>
  fireEvent.change(await screen.findByTestId('universal-search-input'), { target: { value } })

test('without a server own accounts are found and chosen, and the page says what wasn’t searched', async () => {
  // Part of a name is enough: "count 2" lies within "Account 2".
  await type('count 2')
  await screen.findByText('The server doesn’t answer. Not searched: Tokens, Sites')
  fireEvent.click(await screen.findByText(/ \/ Account 2$/))
  await waitFor(async () =>
    expect((await simpleDb.accountSelector.getSelectedAccount(slot))?.indexedAccountId).toBe('hd-1--1'),
  )
  // An empty field brings up the recent searches, where the chosen account must now be.
  await type('')
  await screen.findByRole('button', { name: 'Account 2' })
})

test('a token leads to where the page says, and is offered as a recent search', async () => {
  // Only the token search answers. The other calls go on failing, which must not hide the token.
  callServer.mockImplementation(async (name) => {
    if (name !== 'searchMarketTokens') throw new Error('offline')
    return [gold]
  })
  await type('gold')
  fireEvent.click(await screen.findByText('tGOLD'))
  expect(openMarketToken).toHaveBeenCalledWith(gold)
  await type('')
  fireEvent.click(await screen.findByRole('button', { name: 'tGOLD' }))
  // The short form keeps the first six and last four characters of `gold.address`.
  await screen.findByText('0x0b09…4123')
})

test('a private key goes to no server, and the user hears why', async () => {
  const key = 'KwdMAjGmerYanjeui5SHS7JkmpZvVipYvB2LJGU1ZxJwYvP98617'
  await type(key)
  await screen.findByText('This may be a private key', undefined, { timeout: 10_000 })
  // As one string, the calls are searched at any depth of their arguments.
  expect(JSON.stringify(callServer.mock.calls)).not.toContain(key)
})

test('what may be a key is opened as an address, and kept, only once the user says that it is one', async () => {
  // 32 times two hex digits makes 64, the length of a raw 32-byte key and also of an address on
  // some networks.
  const text = `0x${'5e'.repeat(32)}`
  // Earlier tests share this spy, and the count at the end must hold only this test's calls.
  vi.mocked(rootNavigationRef.dispatch).mockClear()
  const press = async (name: RegExp) => fireEvent.click((await screen.findAllByText(name))[0])
  await type(text)
  await screen.findByText(/^Addresses on some networks look the same/, undefined, { timeout: 10_000 })
  // The checks open each round, so they hold before the first press and again after Cancel. Only
  // the second round's answer may open and store the address.
  for (const answer of [/^Cancel$/, /^It’s an address$/]) {
    expect(rootNavigationRef.dispatch).not.toHaveBeenCalled()
    expect(JSON.stringify(await simpleDb.universalSearch.getData())).not.toContain(text)
    await press(/^0x5e.*…/)
    await press(answer)
    await waitFor(() => expect(screen.queryByText(answer)).toBeNull())
  }
  // The item is stored after the page is opened, so storage is polled first and the single
  // dispatch checked afterwards.
  await waitFor(async () => expect(JSON.stringify(await simpleDb.universalSearch.getData())).toContain(text))
  expect(rootNavigationRef.dispatch).toHaveBeenCalledOnce()
})

test('a recovery phrase goes nowhere, and the user hears why', async () => {
  const search = vi.spyOn(backgroundApi.serviceUniversalSearch, 'universalSearchWithGaps')
  await type(phrase)
  await screen.findByText(/It wasn’t sent anywhere/)
  // This outlasts the 300 ms for which the text must rest before a search. Checked sooner, the
  // absence of a call would prove nothing.
  await new Promise((resolve) => setTimeout(resolve, 400))
  expect(search).not.toHaveBeenCalled()
})
