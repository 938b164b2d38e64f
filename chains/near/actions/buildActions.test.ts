/*
 * Checks how buildActions tells tokens that are passed on to a contract. The helper list runs it
 * with a made-up token and a buildTransfer that notes each payment as text, then returns those
 * notes with the type of the last action.
 */
import { actionCreators, createTransaction } from '@near-js/transactions'
import { expect, it } from 'vitest'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { readPublicKey } from '../core/publicKey'
import { buildActions } from './buildActions'

it('shows tokens that go to a contract along with a call, and coins only once when they are wrapped for that', async () => {
  const token = { address: 'usdt.near', symbol: 'USDT', name: '', decimals: 6, isNative: false }
  const call = (name: string, args = {}, deposit = 1n) => actionCreators.functionCall(name, args, 1n, deposit)
  const list = async (contract: string, ...actions: ReturnType<typeof call>[]) => {
    const key = readPublicKey('01'.repeat(32))
    const transaction = createTransaction('ann.near', key, contract, 0n, actions, new Uint8Array(32))
    const paid: string[] = []
    const found = await buildActions({
      transaction,
      network: presetNetworksMap.near,
      // Coins are asked for with an empty address and get null, so their name has to come from the
      // network.
      getToken: async (address) => (address ? token : null),
      buildTransfer: async ({ amount, symbol }) => {
        paid.push(`${amount} ${symbol}`)
        return { type: EDecodedTxActionType.ASSET_TRANSFER }
      },
    })
    // Parts that aren't understood are sorted last, so the final type shows whether one is left.
    return [...paid, found.at(-1)?.type]
  }
  const sale = call('ft_transfer_call', { receiver_id: 'exchange.near', amount: '2000000' })
  const wrap = call('near_deposit', {}, 2n * 10n ** 24n)
  // 2,000,000 units with 6 decimals are 2 USDT. The attached deposit of 1 yoctoNEAR is no payment.
  expect(await list('usdt.near', sale)).toEqual(['2 USDT', 'UNKNOWN'])
  // The wrapped 2 NEAR cover the amount passed on, so no token payment is noted beside them.
  expect(await list('wrap.near', wrap, sale)).toEqual(['2 NEAR', 'UNKNOWN'])
})
