import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { hasLostWallets } from './hasLostWallets'
import { finishReset } from './resetApp'

/** `inUse`: another tab has them. `missing`: what else the app had stored is there, but they aren't. */
export type WalletDataStatus = 'ready' | 'inUse' | 'missing' | 'failed'

export async function describeWalletData(backgroundApi: BackgroundApi): Promise<WalletDataStatus> {
  try {
    await backgroundApi.localDb.ready
    // The page that is about to load in place of this one asks again.
    if (await finishReset(backgroundApi)) return await new Promise(() => {})
    return (await hasLostWallets(backgroundApi)) ? 'missing' : 'ready'
  } catch (error) {
    const plainError = errorHelpers.toPlainErrorObject(error)
    if (plainError.code === 'inUse') return 'inUse'
    defaultLogger.app.error.log('The wallets could not be opened', plainError)
    return 'failed'
  }
}
