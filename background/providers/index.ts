/*
 * Maps the scope that a request names to the class that answers it, and makes the set of providers
 * for one background. All of them are constructed with the same backgroundApi. The keys are what a
 * request's scope is looked up by, so renaming one leaves sites that ask by the old name without a
 * provider.
 */
import { makeOnDemand } from '@shared/helpers/makeOnDemand'
import type { InstancesOf } from '@shared/helpers/makeOnDemand'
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

/**
 * Derived from the map, so a provider added there is typed here without another edit.
 */
export type Providers = InstancesOf<typeof providers>

/** Each is made when it is first asked. */
export const createProviders = (backgroundApi: BackgroundApi): Providers =>
  makeOnDemand(providers, () => ({ backgroundApi }))
