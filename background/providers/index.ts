import type { BackgroundApi } from '../api/BackgroundApi'
import { ProviderApiEthereum } from './evm/ProviderApiEthereum'
import { ProviderApiPrivate } from './private/ProviderApiPrivate'

/** Who answers sites, by the name of the injected provider that they ask. */
export const providers = {
  ethereum: ProviderApiEthereum,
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
