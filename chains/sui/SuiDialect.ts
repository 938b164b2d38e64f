import type { Transaction } from '@mysten/sui/transactions'
import { SUI_TYPE_ARG } from '@shared/constants/nativeCoins'

/** Where the chains of Sui's family differ. */
export type SuiDialect = {
  /** What the coin that pays the fees is called. */
  coinType: string
  /** What a written private key begins with. */
  keyPrefix: string
  /** The names of the nodes' calls begin with it. */
  methodPrefix: string
  /** Transactions have addresses as "0x" with 64 digits. Nothing for what is none of this chain. */
  readAddress: (text: string) => string | undefined
  writeAddress: (address: string) => string
  /** In whatever a node or a site has written. */
  readAllAddresses: (text: string) => string
  writeTransaction: (tx: Transaction) => string
  /** By the first block of the main network, where it is known. */
  mainnetId?: string
}

export const suiDialect: SuiDialect = {
  coinType: SUI_TYPE_ARG,
  keyPrefix: 'suiprivkey',
  methodPrefix: 'sui',
  readAddress: (text) => {
    const [, digits] = /^(?:0x)?([\da-f]{64})$/i.exec(text) ?? []
    return digits && `0x${digits.toLowerCase()}`
  },
  writeAddress: (address) => address,
  readAllAddresses: (text) => text,
  writeTransaction: (tx) => JSON.stringify(tx.getData()),
  mainnetId: '35834a8a',
}
