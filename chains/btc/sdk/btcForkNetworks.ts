import { EAddressEncodings } from '@shared/enums/addressEncodings'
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

/** What an extended key begins with. */
export type KeyVersions = { public: number; private: number }

type SegwitEncoding = EAddressEncodings.P2SH_P2WPKH | EAddressEncodings.P2WPKH | EAddressEncodings.P2TR

/** What tells the chains of the Bitcoin family apart. */
export type BtcForkNetwork = {
  /** How hardware devices know the chain. */
  coinName: string
  /** Of legacy accounts. */
  bip32: KeyVersions
  segwitVersionBytes?: Partial<Record<SegwitEncoding, KeyVersions>>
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

const btcKeys: KeyVersions = { public: 0x0488b21e, private: 0x0488ade4 }
const tbtcKeys: KeyVersions = { public: 0x043587cf, private: 0x04358394 }

const networks: Partial<Record<string, BtcForkNetwork>> = {
  [IMPL_BTC]: {
    coinName: COINNAME_BTC,
    bip32: btcKeys,
    segwitVersionBytes: {
      [EAddressEncodings.P2SH_P2WPKH]: { public: 0x049d7cb2, private: 0x049d7878 },
      [EAddressEncodings.P2WPKH]: { public: 0x04b24746, private: 0x04b2430c },
      [EAddressEncodings.P2TR]: btcKeys,
    },
    pubKeyHash: 0x00,
    scriptHash: 0x05,
    wif: 0x80,
    bech32: 'bc',
    messagePrefix: 'Bitcoin Signed Message:\n',
  },
  [IMPL_TBTC]: {
    coinName: COINNAME_TBTC,
    bip32: tbtcKeys,
    segwitVersionBytes: {
      [EAddressEncodings.P2SH_P2WPKH]: { public: 0x044a5262, private: 0x044a4e28 },
      [EAddressEncodings.P2WPKH]: { public: 0x045f1cf6, private: 0x045f18bc },
      [EAddressEncodings.P2TR]: tbtcKeys,
    },
    pubKeyHash: 0x6f,
    scriptHash: 0xc4,
    wif: 0xef,
    bech32: 'tb',
    messagePrefix: 'Bitcoin Signed Message:\n',
  },
  [IMPL_LTC]: {
    coinName: COINNAME_LTC,
    bip32: { public: 0x019da462, private: 0x019d9cfe },
    segwitVersionBytes: {
      [EAddressEncodings.P2SH_P2WPKH]: { public: 0x01b26ef6, private: 0x01b26792 },
      [EAddressEncodings.P2WPKH]: { public: 0x04b24746, private: 0x04b2430c },
    },
    pubKeyHash: 0x30,
    scriptHash: 0x32,
    wif: 0xb0,
    bech32: 'ltc',
    messagePrefix: 'Litecoin Signed Message:\n',
  },
  [IMPL_DOGE]: {
    coinName: COINNAME_DOGE,
    bip32: { public: 0x02facafd, private: 0x02fac398 },
    pubKeyHash: 0x1e,
    scriptHash: 0x16,
    wif: 0x9e,
    messagePrefix: 'Dogecoin Signed Message:\n',
  },
  [IMPL_BCH]: {
    coinName: COINNAME_BCH,
    bip32: btcKeys,
    pubKeyHash: 0x00,
    scriptHash: 0x05,
    wif: 0x80,
    cashAddressPrefix: 'bitcoincash',
    forkId: 0x40,
    messagePrefix: 'Bitcoin Signed Message:\n',
  },
  [IMPL_NEURAI]: {
    coinName: COINNAME_NEURAI,
    bip32: btcKeys,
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
