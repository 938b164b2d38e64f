import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/** `inUse`: another tab has them. */
export type WalletDataStatus = 'ready' | 'inUse' | 'failed'

export async function describeWalletData({ localDb }: BackgroundApi): Promise<WalletDataStatus> {
  try {
    await localDb.ready
    return 'ready'
  } catch (error) {
    const plainError = errorHelpers.toPlainErrorObject(error)
    if (plainError.code === 'inUse') return 'inUse'
    defaultLogger.app.error.log('The wallets could not be opened', plainError)
    return 'failed'
  }
}
