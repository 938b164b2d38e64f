import type { BackgroundApi } from '../api/BackgroundApi'
import { ProviderApiAlgo } from './algo/ProviderApiAlgo'
import { ProviderApiAlph } from './alephium/ProviderApiAlph'
import { ProviderApiAptos, ProviderApiMartian } from './aptos/ProviderApiAptos'
import { ProviderApiBtc } from './btc/ProviderApiBtc'
import { ProviderApiConflux } from './conflux/ProviderApiConflux'
import { ProviderApiCosmos } from './cosmos/ProviderApiCosmos'
import { ProviderApiEthereum } from './evm/ProviderApiEthereum'
import { ProviderApiNeoN3 } from './neo/ProviderApiNeoN3'
import { ProviderApiNostr } from './nostr/ProviderApiNostr'
import { ProviderApiPrivate } from './private/ProviderApiPrivate'
import { ProviderApiSui } from './sui/ProviderApiSui'
import { ProviderApiTon } from './ton/ProviderApiTon'
import { ProviderApiTron } from './tron/ProviderApiTron'
import { ProviderApiWebln } from './webln/ProviderApiWebln'

/** Who answers sites, by the name of the injected provider that they ask. */
export const providers = {
  ethereum: ProviderApiEthereum,
  sui: ProviderApiSui,
  aptos: ProviderApiAptos,
  martian: ProviderApiMartian,
  algo: ProviderApiAlgo,
  alephium: ProviderApiAlph,
  btc: ProviderApiBtc,
  conflux: ProviderApiConflux,
  cosmos: ProviderApiCosmos,
  neo: ProviderApiNeoN3,
  nostr: ProviderApiNostr,
  ton: ProviderApiTon,
  tron: ProviderApiTron,
  webln: ProviderApiWebln,
  $private: ProviderApiPrivate,
}

export type Providers = {
  readonly [Name in keyof typeof providers]: InstanceType<(typeof providers)[Name]>
}

/** Each is made when it is first asked. */
export function createProviders(backgroundApi: BackgroundApi): Providers {
  const made = {}
  for (const [name, Provider] of Object.entries<new (options: { backgroundApi: BackgroundApi }) => object>(
    providers,
  )) {
    Object.defineProperty(made, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = new Provider({ backgroundApi })
        Object.defineProperty(made, name, { value, enumerable: true })
        return value
      },
    })
  }
  return made as Providers
}
