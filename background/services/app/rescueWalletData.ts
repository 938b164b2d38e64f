import { platform } from '@platform/index'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { storeGlobalAtomsAgain } from '@background/states/globalAtoms'

/** `storedAgain`: somebody had erased them. `unsaved`: this tab's memory has the only copy. */
export type WalletDataRescue = 'unharmed' | 'storedAgain' | 'unsaved' | 'inUse'

/** Whoever erases closes the storage first, and refuses to open it until the end. */
const pausesMs = [300, 1000, 3000]

/** Stores from memory what the app still has there, after its storage was closed. */
export async function rescueWalletData({ localDb, simpleDb }: BackgroundApi): Promise<WalletDataRescue> {
  const db = await localDb.ready
  for (const pauseMs of pausesMs) {
    await wait(pauseMs)
    try {
      const { wasErased } = await db.storeAgain()
      if (!wasErased) return 'unharmed'
      await runAndLogFailure('Wallets may count as backed up', () => simpleDb.appStatus.storeAgain())
      await runAndLogFailure('The settings could not be stored again', storeGlobalAtomsAgain)
      await platform.requests.stayLetIn()
      return 'storedAgain'
    } catch (error) {
      const plainError = errorHelpers.toPlainErrorObject(error)
      if (plainError.code === 'takenOver') return 'inUse'
      defaultLogger.app.error.log('The wallets could not be stored again', plainError)
    }
  }
  return 'unsaved'
}
