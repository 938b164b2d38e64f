/*
 * Makes up a pending transfer of 1 ETH on Ethereum, from the demo address to itself, without
 * asking a node or the database. Each call gives a new object, in which nothing but the times
 * differs from the one before.
 */
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx } from '@shared/types/decodedTx'
import { demoEvmAddress } from './demoValues'

/** For trying out how transactions are shown. */
export function demoBuildDecodedTx(): DecodedTx {
  const sides = { from: demoEvmAddress, to: demoEvmAddress }
  const send = {
    ...sides,
    tokenIdOnNetwork: '',
    label: '',
    amount: '1',
    name: 'Ethereum',
    symbol: 'ETH',
    // The app has its own.
    icon: '',
  }
  // Read once, so that `createdAt` and `updatedAt` are equal.
  const now = Date.now()
  return {
    txid: '0x1234567890',
    owner: demoEvmAddress,
    signer: demoEvmAddress,
    nonce: 1,
    actions: [
      {
        type: EDecodedTxActionType.ASSET_TRANSFER,
        assetTransfer: { ...sides, label: 'Send', sends: [send], receives: [] },
      },
    ],
    createdAt: now,
    updatedAt: now,
    status: EDecodedTxStatus.Pending,
    networkId: presetNetworksMap.eth.id,
    accountId: "hd-1--m/44'/60'/0'/0/0",
    extraInfo: null,
  }
}
