import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** Gives the background the answer that it waits for. Who couldn't be asked hasn't agreed. */
export async function answerQuestion({
  promiseId: id,
  ask,
  refusal,
}: {
  promiseId: number
  ask: () => Promise<boolean>
  refusal?: unknown
}): Promise<void> {
  const { servicePromise } = backgroundApiProxy
  const isAccepted = async () => {
    try {
      return await ask()
    } catch {
      return false
    }
  }
  if (await isAccepted()) await servicePromise.resolveCallback({ id, data: true })
  else await servicePromise.rejectCallback({ id, error: refusal })
}
