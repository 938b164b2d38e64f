/*
 * Renders the whole NFT page on two networks and checks that it offers either the send button or
 * the notice that sending isn't supported. Only a few background calls are answered here; the
 * others go through to the real proxy.
 */
import { screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { renderPage } from '@kit/testing/renderPage'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ENFTType } from '@shared/enums/nftType'
import { NftDetailsView } from './NftDetailsView'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const nft = { itemId: '1', collectionAddress: 'moons', collectionType: ENFTType.ERC721, amount: '1' }
/**
 * Bound before the spy takes the method's place. Looked up inside the mock instead, it would be
 * the mock itself and call itself without end.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
const stuck = 'This wallet can’t send this kind of NFT. It stays in your account.'

it.each([
  ['evm--1', true],
  ['ton--mainnet', false],
])('on %s, an NFT can be sent: %s', async (networkId, canBeSent) => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceJournal.fetchWaitingSpends') return {}
    return key === 'serviceNFT.fetchNFTDetails' ? [nft] : ask(key, ...args)
  })
  const params = { accountId: 'hd-1', networkId, walletId: 'hd-1', collectionAddress: 'moons', itemId: '1' }
  const Shown = () => (
    <HomeAccountSelectorProviderMirror>
      <Page>
        <NftDetailsView params={params} />
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
  renderPage(Shown)
  // Waits for what this network should show, as the page loads step by step. Only then does the
  // absence of the other mean anything.
  await (canBeSent ? screen.findByRole('button', { name: 'Send' }) : screen.findByText(stuck))
  expect(screen.queryByRole('button', { name: 'Send' }) !== null).toBe(canBeSent)
  expect(screen.queryByText(stuck) === null).toBe(canBeSent)
})
