/*
 * Picks, for one account, the method class that asks the device for it and the extra parameters
 * this class takes. A caller looks up the item's `network` in `accountQuestions` and calls the
 * function found there with the item; a network without an entry gives `undefined`. The answer
 * holds the class itself, so nothing is built or sent here. In the Bitcoin family the path decides
 * between one address and an account's key, and `dot` reads a field of the item. The other
 * networks have a fixed answer.
 */
import { ConfluxGetAddress } from '../accountChains/conflux'
import { AlgoGetAddress } from '../accountChains/algorand'
import { AptosGetPublicKey } from '../accountChains/aptos'
import { CosmosGetPublicKey } from '../accountChains/cosmos'
import { NearGetAddress } from '../accountChains/near'
import { SolGetAddress } from '../accountChains/solana'
import { SuiGetPublicKey } from '../accountChains/sui'
import { TronGetAddress } from '../accountChains/tron'
import { XrpGetAddress } from '../accountChains/xrp'
import { AlephiumGetAddress } from '../accountChains/alephium'
import { BenfenGetPublicKey } from '../accountChains/benfen'
import { DnxGetAddress } from '../accountChains/dynex'
import { FilecoinGetAddress } from '../accountChains/filecoin'
import { KaspaGetAddress } from '../accountChains/kaspa'
import { NeoGetAddress } from '../accountChains/neo'
import { NervosGetAddress } from '../accountChains/nervos'
import { NexaGetAddress } from '../accountChains/nexa'
import { NostrGetPublicKey } from '../accountChains/nostr'
import { PolkadotGetAddress } from '../accountChains/polkadot'
import { ScdoGetAddress } from '../accountChains/scdo'
import { TonGetAddress } from '../accountChains/ton'
import { BtcGetAddress } from '../btc/BtcGetAddress'
import { BtcGetPublicKey } from '../btc/BtcGetPublicKey'
import { CardanoGetPublicKey } from '../cardano/CardanoGetPublicKey'
import { EvmGetAddress } from '../evm/EvmGetAddress'
import type { BaseMethod, CallMessage } from '../frame/BaseMethod'

/** One account of one network, with what else its chain's method takes. */
export type AccountItem = {
  network: string
  path: string
  showOnKelvra?: boolean | null
  /**
   * Further fields arrive as `unknown`, so the types don't vouch for what `dot` reads from
   * `chainName`.
   */
  [field: string]: unknown
}

type AccountQuestion = {
  /** Takes the items as its bundle, and answers in their order. */
  Method: new (message: CallMessage<{ bundle: AccountItem[] }>) => BaseMethod<object, object>
  /** What the method takes under another name than the item has it. */
  params?: object
}

/** The path of an account has three levels, and its key gives all addresses. */
function askBitcoin({ path }: AccountItem): AccountQuestion {
  // Drops what stands before the first slash, the `m`. "m/84'/0'/0'" leaves three levels and asks
  // for the account's key; "m/84'/0'/0'/0/0" leaves five and asks for one address. A path without
  // the `m` would be counted one level short.
  const [, ...levels] = path.split('/')
  return { Method: levels.length > 3 ? BtcGetAddress : BtcGetPublicKey }
}

/** How accounts are asked for, by what keyrings call the network (`hwSdkNetwork`). */
export const accountQuestions: Partial<Record<string, (item: AccountItem) => AccountQuestion>> = {
  btc: askBitcoin,
  tbtc: askBitcoin,
  ltc: askBitcoin,
  doge: askBitcoin,
  bch: askBitcoin,
  neurai: askBitcoin,
  evm: () => ({ Method: EvmGetAddress }),
  cfx: () => ({ Method: ConfluxGetAddress }),
  ada: () => ({ Method: CardanoGetPublicKey }),
  algo: () => ({ Method: AlgoGetAddress }),
  aptos: () => ({ Method: AptosGetPublicKey }),
  cosmos: () => ({ Method: CosmosGetPublicKey }),
  near: () => ({ Method: NearGetAddress }),
  sol: () => ({ Method: SolGetAddress }),
  sui: () => ({ Method: SuiGetPublicKey }),
  tron: () => ({ Method: TronGetAddress }),
  xrp: () => ({ Method: XrpGetAddress }),
  alph: () => ({ Method: AlephiumGetAddress, params: { includePublicKey: true } }),
  bfc: () => ({ Method: BenfenGetPublicKey }),
  ckb: () => ({ Method: NervosGetAddress }),
  // The item's own `network` is `dot`, the key of this table, so the chain's name has to come from
  // `chainName`. If the item lacks it, the parameter is present but `undefined`.
  dot: ({ chainName }) => ({ Method: PolkadotGetAddress, params: { network: chainName } }),
  dynex: () => ({ Method: DnxGetAddress }),
  fil: () => ({ Method: FilecoinGetAddress }),
  kaspa: () => ({ Method: KaspaGetAddress }),
  neo: () => ({ Method: NeoGetAddress }),
  // The function doesn't look at the item, so prefix and scheme are the same for every `nexa`
  // account.
  nexa: () => ({ Method: NexaGetAddress, params: { prefix: 'nexa', scheme: 'schnorr' } }),
  nostr: () => ({ Method: NostrGetPublicKey }),
  scdo: () => ({ Method: ScdoGetAddress }),
  ton: () => ({ Method: TonGetAddress, params: { walletVersion: 'V4R2' } }),
}
