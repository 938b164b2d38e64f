import type { BackgroundApi } from '@background/api/BackgroundApi'
import { inAppNotificationAtom } from '@background/states/atoms'
import { memoize } from '@shared/helpers/memoize'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import { listDeniedProviders } from './listDeniedProviders'
import { mergeProviders } from './mergeProviders'

/** Who swaps and who bridges for the user. What the user chose is stored; quotes and screens read it from the atom. */
export class ProviderSettings {
  constructor(private readonly backgroundApi: BackgroundApi) {}

  /** Puts back what was stored, before anything else reads or changes it. */
  readonly restore = memoize(async (): Promise<void> => {
    const stored = await this.backgroundApi.simpleDb.swapConfigs.getRawData()
    const { swapProviderManager = [], bridgeProviderManager = [] } = stored ?? {}
    await inAppNotificationAtom.set((state) => ({ ...state, swapProviderManager, bridgeProviderManager }))
  })

  /** Adds whoever is new at the server. */
  async refresh(): Promise<void> {
    const [told] = await Promise.all([
      this.backgroundApi.callServer('fetchSwapProviders', {}),
      this.restore(),
    ])
    await inAppNotificationAtom.set((state) => ({
      ...state,
      swapProviderManager: mergeProviders({ told: told.swap, stored: state.swapProviderManager }),
      bridgeProviderManager: mergeProviders({ told: told.bridge, stored: state.bridgeProviderManager }),
    }))
  }

  async update(providers: SwapProviderManagerItem[], isBridge: boolean): Promise<void> {
    const { swapConfigs } = this.backgroundApi.simpleDb
    await this.restore()
    if (isBridge) await swapConfigs.setBridgeProviderManager(providers)
    else await swapConfigs.setSwapProviderManager(providers)
    const field = isBridge ? 'bridgeProviderManager' : 'swapProviderManager'
    await inAppNotificationAtom.set((state) => ({ ...state, [field]: providers }))
  }

  /** Whom not to ask for a swap on one network. Nothing for a bridge. */
  async listDeniedSwappers(from: string, to: string): Promise<string | undefined> {
    if (from !== to) return undefined
    await this.restore()
    const { swapProviderManager: providers } = await inAppNotificationAtom.get()
    return listDeniedProviders({ providers, networkIds: [from] })
  }

  /** The same between two networks: each provider must be allowed on both. */
  async listDeniedBridges(from: string, to: string): Promise<string | undefined> {
    if (from === to) return undefined
    await this.restore()
    const { bridgeProviderManager: providers } = await inAppNotificationAtom.get()
    return listDeniedProviders({ providers, networkIds: [from, to] })
  }
}
