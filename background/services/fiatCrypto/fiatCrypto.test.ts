/*
 * Checks what openOrder does with the answer to an order, with the server's replies and the
 * account's address replaced by fixed ones. One test follows the deposit address through a sale
 * and a purchase, the other sees a hidden token come back after a purchase.
 */
import { expect, it, vi } from 'vitest'
import { answerServerCalls } from '../../testing/answerServerCalls'
import { createSwapToken } from '../../testing/createSwapHistoryItem'
import { createTestBackground } from '../../testing/createTestBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

it('has coins sent for a sale alone, to a provider’s old Bitcoin Cash address in the form that can be paid', async () => {
  const { backgroundApi } = createTestBackground()
  vi.spyOn(backgroundApi.serviceAccount, 'getAccountAddressForApi').mockResolvedValue('mine')
  // An address in the old form, which Bitcoin Cash shares with Bitcoin. Amount and memo are there
  // to show that they pass through unchanged.
  const deposit = { address: '1BpEi6DfDAUFd7GtittLSdBeYJvcoaVggu', amount: '5', memo: '7' }
  answerServerCalls(backgroundApi, { openFiatOrder: () => ({ orderId: '1', url: '', deposit }) })
  const open = async (networkId: string, type: 'buy' | 'sell' = 'sell') => {
    const order = { type, networkId, tokenAddress: '', accountId: '' }
    return (await backgroundApi.serviceFiatCrypto.openOrder(order)).deposit
  }
  const { bch, btc } = presetNetworksMap
  const address = 'bitcoincash:qpm2qsznhks23z7629mms6s4cwef74vcwvy22gdx6a'
  // The same address is rewritten on Bitcoin Cash, left alone on Bitcoin, where this form is
  // valid, and withheld from a purchase even though the server sent it.
  expect(await open(bch.id)).toEqual({ ...deposit, address })
  expect(await open(btc.id)).toEqual(deposit)
  expect(await open(btc.id, 'buy')).toBeUndefined()
})

it('lists a token again that was hidden, once the user buys it', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, serviceCustomToken, serviceFiatCrypto } = backgroundApi
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('mine')
  answerServerCalls(backgroundApi, { openFiatOrder: () => ({ orderId: '1', url: '' }) })
  const account = { accountId: 'one', networkId: presetNetworksMap.eth.id }
  // The hidden token is stored as 0xAb while the order names 0xab: the two must be matched
  // regardless of case.
  const { contractAddress: address, ...rest } = createSwapToken({ contractAddress: '0xAb' })
  const token = { ...rest, $key: '', address, riskLevel: 0 }
  vi.spyOn(serviceCustomToken, 'getHiddenTokens').mockResolvedValue([token])
  const addToken = vi.spyOn(serviceCustomToken, 'addToken').mockResolvedValue()
  const order = { ...account, tokenAddress: '0xab' }
  // The sale goes first. If it listed the token too, there would be two calls below and not one.
  await serviceFiatCrypto.openOrder({ ...order, type: 'sell' })
  await serviceFiatCrypto.openOrder({ ...order, type: 'buy' })
  // Polled because openOrder returns without waiting for the token to be listed again.
  await expect.poll(() => addToken.mock.calls).toEqual([[{ ...account, token }]])
})
