import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'

/** Of a network that the user has deleted, or whose only node is turned off, the wallet server must learn nothing. */
export async function refuseUnanswered({
  backgroundApi: { serviceCustomRpc },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<void> {
  if (await serviceCustomRpc.checkIsAnswered({ networkId })) return
  throw new KelvraLocalError(`Nobody answers for the network ${networkId}`)
}
