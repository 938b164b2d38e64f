import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { readErrorFields } from '@shared/errors/readErrorFields'

/** Answers nothing when the maker's servers didn't: nobody has judged the device then. Its own failures come through. */
export async function askMaker<Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> {
  try {
    return await ask()
  } catch (error) {
    const { $isHardwareError, code } = readErrorFields(error)
    if ($isHardwareError && code !== HardwareErrorCode.NetworkError) throw error
    return undefined
  }
}
