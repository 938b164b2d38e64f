import { extendedKeyVersions, type KeyVersions } from '@shared/accounts/extendedKeyVersions'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import { IMPL_BCH, IMPL_BTC, IMPL_DOGE, IMPL_LTC, IMPL_NEURAI, IMPL_TBTC } from '@shared/networks/chainImpls'
import {
  COINNAME_BCH,
  COINNAME_BTC,
  COINNAME_DOGE,
  COINNAME_LTC,
  COINNAME_NEURAI,
  COINNAME_TBTC,
} from '@shared/networks/coinNames'

/** What tells the chains of the Bitcoin family apart. */
export type BtcForkNetwork = {
  /** How hardware devices know the chain. */
  coinName: string
  /** Of each kind of account that it has. */
  keyVersions: Partial<Record<EAddressEncodings, KeyVersions>>
  /** First bytes of Base58 texts. */
  pubKeyHash: number
  scriptHash: number
  wif: number
  /** Missing where the chain has no segregated witness: coins sent to such an address would be lost. */
  bech32?: string
  /** Bitcoin Cash writes its addresses in a form of its own. */
  cashAddressPrefix?: string
  /** Bitcoin Cash marks its signatures with this bit, and has them cover what the coins are worth. */
  forkId?: number
  /** Stands before each text that gets signed. */
  messagePrefix: string
}

const networks: Partial<Record<string, BtcForkNetwork>> = {
  [IMPL_BTC]: {
    coinName: COINNAME_BTC,
    keyVersions: extendedKeyVersions[IMPL_BTC],
    pubKeyHash: 0x00,
    scriptHash: 0x05,
    wif: 0x80,
    bech32: 'bc',
    messagePrefix: 'Bitcoin Signed Message:\n',
  },
  [IMPL_TBTC]: {
    coinName: COINNAME_TBTC,
    keyVersions: extendedKeyVersions[IMPL_TBTC],
    pubKeyHash: 0x6f,
    scriptHash: 0xc4,
    wif: 0xef,
    bech32: 'tb',
    messagePrefix: 'Bitcoin Signed Message:\n',
  },
  [IMPL_LTC]: {
    coinName: COINNAME_LTC,
    keyVersions: extendedKeyVersions[IMPL_LTC],
    pubKeyHash: 0x30,
    scriptHash: 0x32,
    wif: 0xb0,
    bech32: 'ltc',
    messagePrefix: 'Litecoin Signed Message:\n',
  },
  [IMPL_DOGE]: {
    coinName: COINNAME_DOGE,
    keyVersions: extendedKeyVersions[IMPL_DOGE],
    pubKeyHash: 0x1e,
    scriptHash: 0x16,
    wif: 0x9e,
    messagePrefix: 'Dogecoin Signed Message:\n',
  },
  [IMPL_BCH]: {
    coinName: COINNAME_BCH,
    keyVersions: extendedKeyVersions[IMPL_BCH],
    pubKeyHash: 0x00,
    scriptHash: 0x05,
    wif: 0x80,
    cashAddressPrefix: 'bitcoincash',
    forkId: 0x40,
    messagePrefix: 'Bitcoin Signed Message:\n',
  },
  [IMPL_NEURAI]: {
    coinName: COINNAME_NEURAI,
    keyVersions: extendedKeyVersions[IMPL_NEURAI],
    pubKeyHash: 0x35,
    scriptHash: 0x75,
    wif: 0x80,
    messagePrefix: 'Neurai Signed Message:\n',
  },
}

/** By implementation, which is also what a network's `code` says. Signet's code is the test network's. */
export function getBtcForkNetwork(chainCode: string | undefined): BtcForkNetwork {
  const network = networks[chainCode ?? '']
  if (!network) throw new KelvraLocalError(`Not a chain of the Bitcoin family: ${chainCode}`)
  return network
}
