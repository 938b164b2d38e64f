/*
 * Turns a stored account into the description that a TON site is given, and refuses an account
 * without a public key, because the wallet's state init is built from that key.
 */
import { tonMainNetwork, type TonSiteAccount } from '@bridge/tonMessages'
import { createStateInit } from '@chains/ton/addresses/walletV4R2'
import { writeBagOfCellsText } from '@chains/ton/cells/bagOfCells'
import { KelvraLocalError } from '@shared/errors'
import type { NetworkAccount } from '@shared/types/networkAccount'

export function describeAccount({ pub, addressDetail }: NetworkAccount): TonSiteAccount {
  if (!pub) throw new KelvraLocalError('Invalid account')
  return {
    address: addressDetail.baseAddress,
    network: tonMainNetwork,
    publicKey: pub,
    walletStateInit: writeBagOfCellsText(createStateInit(pub).stateInit, { hasChecksum: false }),
  }
}
