import { ConfluxGetAddress } from '../accountChains/conflux'
import { NearGetAddress } from '../accountChains/near'
import { BtcGetAddress } from '../btc/BtcGetAddress'
import { BtcGetPublicKey } from '../btc/BtcGetPublicKey'
import { EvmGetAddress } from '../evm/EvmGetAddress'
import type { BaseMethod, CallMessage } from '../frame/BaseMethod'

/** One account of one network, with what else its chain's method takes. */
export type AccountItem = {
  network: string
  path: string
  showOnKelvra?: boolean | null
  [field: string]: unknown
}

export type AccountQuestion = {
  /** Takes the items as its bundle, and answers in their order. */
  Method: new (message: CallMessage<{ bundle: AccountItem[] }>) => BaseMethod<object, object>
  /** What the method takes under another name than the item has it. */
  params?: object
}

/** The path of an account has three levels, and its key gives all addresses. */
function askBitcoin({ path }: AccountItem): AccountQuestion {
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
  near: () => ({ Method: NearGetAddress }),
}
