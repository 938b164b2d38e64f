import { tryWithToast } from '@kit/utils/tryWithToast'
import { CardFailure } from './CardFailure'

/** Answers whether all of it was done. Says why not, where the user doesn't know yet. */
export async function runCardFlow(flow: () => Promise<unknown>): Promise<boolean> {
  let isDone = false
  await tryWithToast(async () => {
    try {
      await flow()
      isDone = true
    } catch (error) {
      if (!(error instanceof CardFailure)) throw error
    }
  })
  return isDone
}
