/*
 * Writes the deprecated state of several wallets and announces the change once, after the last
 * write.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Tells whether all could be written. The first failure ends it. */
export async function updateWalletsDeprecatedState({
  backgroundApi: { localDb },
  willUpdateDeprecateMap = {},
}: {
  backgroundApi: BackgroundApi
  /** By wallet id. */
  willUpdateDeprecateMap?: Record<string, boolean>
}): Promise<boolean> {
  try {
    // One by one, so the wallets after a failing one aren't tried.
    for (const [walletId, isDeprecated] of Object.entries(willUpdateDeprecateMap)) {
      await localDb.setWalletDeprecated({ walletId, isDeprecated })
    }
    // An empty map writes nothing, but still gets here and gives true.
    appEventBus.emit(EAppEventBusNames.WalletUpdate)
    return true
  } catch {
    return false
  }
}
