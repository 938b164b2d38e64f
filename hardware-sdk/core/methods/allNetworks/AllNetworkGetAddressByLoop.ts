/*
 * Answers a bundle of accounts strictly in turn and reports each answer to a listener as it comes.
 * The final listener is called at the end with all answers or with the error, and the caller gets
 * the same outcome from run.
 */
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import { toErrorPayload, TypedError } from '../../definitions/HardwareError'
import { AllNetworkMethod, type AccountAnswer } from './AllNetworkMethod'

type Listeners = {
  onLoopItemResponse?: (answer: AccountAnswer) => void
  onAllItemsResponse?: (answers: AccountAnswer[] | undefined, error?: HardwareErrorPayload) => void
}

/** One account after the other, each told as soon as it is there. */
export class AllNetworkGetAddressByLoop extends AllNetworkMethod<Listeners> {
  async run(): Promise<AccountAnswer[]> {
    const { bundle, onLoopItemResponse, onAllItemsResponse } = this.payload
    const answers: AccountAnswer[] = []
    try {
      for (const item of bundle) {
        const told = await this.answerItems([item])
        answers.push(...told)
        told.forEach((answer) => onLoopItemResponse?.(answer))
        this.tellProgress(answers.length)
      }
    } catch (error) {
      // Answers gathered so far aren't passed on with the error; only onLoopItemResponse has told
      // of them.
      const failure = TypedError(error instanceof Error ? error : String(error))
      onAllItemsResponse?.(undefined, toErrorPayload(failure, this))
      throw failure
    }
    // This stands outside the try, so an error thrown by the listener itself doesn't call it a
    // second time.
    onAllItemsResponse?.(answers)
    return answers
  }
}
