import { platform } from '@platform/index'
import { readFields } from '@shared/helpers/readFields'

/** Lets a web socket into the device host, which asks another question after each of its starts. */
export function createHostPass() {
  let challenge: string | undefined
  return {
    read: () => platform.requests.answerHost({ challenge }),
    /** Whether a refused socket should try again, with another answer. */
    renew(error: Error): boolean {
      const { challenge: next } = readFields('data' in error && error.data)
      // The same one again: this browser has no key.
      if (typeof next !== 'string' || next === challenge) return false
      challenge = next
      return true
    },
  }
}
