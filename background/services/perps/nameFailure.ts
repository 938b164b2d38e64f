import { KelvraAppError, KelvraLocalError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'

/** Says what failed. What is worded for users stays as it is: refusals, doubts, and a prompt that was closed. */
export async function nameFailure<Result>(name: string, run: () => Promise<Result>): Promise<Result> {
  try {
    return await run()
  } catch (error) {
    if (error instanceof KelvraAppError) throw error
    throw Object.assign(new KelvraLocalError(`${name}: ${getErrorText(error)}`), { cause: error })
  }
}
