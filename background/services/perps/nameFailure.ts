import { KelvraAppError, KelvraLocalError, KelvraServerApiError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'

/** Says to developers what failed. What is worded for users stays as it is: refusals, doubts, a prompt that was closed. */
export async function nameFailure<Result>(name: string, run: () => Promise<Result>): Promise<Result> {
  try {
    return await run()
  } catch (error) {
    if (error instanceof KelvraAppError || error instanceof KelvraServerApiError) throw error
    const { key = ETranslations.send_engine_internal_error, info } = readErrorFields(error)
    const named = new KelvraLocalError(`${name}: ${getErrorText(error)}`)
    throw Object.assign(named, { key, info, showsMessage: false, cause: error })
  }
}
