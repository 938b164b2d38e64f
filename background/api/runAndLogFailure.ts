import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'

/** For work beside the caller's own, which it must not bring down. Never rejects. */
export async function runAndLogFailure(title: string, run: () => unknown): Promise<void> {
  try {
    await run()
  } catch (error) {
    defaultLogger.app.error.log(title, errorHelpers.toPlainErrorObject(error))
  }
}
