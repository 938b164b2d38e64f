import { expect, it } from 'vitest'
import { buildAssetTransferAction } from '@chains/base/actions/buildAssetTransferAction'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx } from '@shared/types/decodedTx'
import { compareTransfers } from './compareTransfers'

const { eth: network, sol } = presetNetworksMap
const owner = '0xA'

/** One ETH for something else, at a contract or a deposit address. */
const swap = ({ to = '0xB', token = '', networkId = sol.id }): { decodedTx: DecodedTx } => {
  const coin = { tokenIdOnNetwork: '', icon: '', name: '', symbol: 'ETH', isNative: true }
  const action = buildAssetTransferAction({
    accountAddress: owner,
    network,
    from: owner,
    to,
    isInternalSwap: true,
    transfers: [
      { ...coin, from: owner, to: '', amount: '1' },
      { ...coin, tokenIdOnNetwork: token, networkId, from: '', to: 'me', amount: String(Math.random()) },
    ],
  })
  const tx = { txid: '', owner, signer: owner, nonce: 0, status: EDecodedTxStatus.Pending, extraInfo: null }
  return { decodedTx: { ...tx, accountId: '', networkId: network.id, actions: [action] } }
}

it.each([
  { what: 'by another provider', other: { to: '0xC' }, isSame: true },
  { what: 'for another token', other: { token: '0xD' }, isSame: false },
  { what: 'to another chain', other: { networkId: network.id }, isSame: false },
])('a swap of the same amount $what is the same: $isSame', ({ other, isSame }) => {
  expect(compareTransfers(swap({}), swap(other))).toBe(isSame)
})
