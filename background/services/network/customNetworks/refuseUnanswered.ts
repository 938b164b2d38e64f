import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Of a network that the user has deleted, or whose only node is turned off, the wallet server must learn nothing. What is
 * signed there would rest, and go out unasked once it has a node again.
 */
export async function refuseUnanswered({
  backgroundApi: { serviceCustomRpc, serviceNetwork },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<void> {
  if (await serviceCustomRpc.checkIsAnswered({ networkId })) return
  const network = (await serviceNetwork.getNetworkSafe({ networkId }))?.name ?? networkId
  throw new KelvraLocalError({ key: ETranslations.custom_rpc_nobody_answers, info: { network } })
}
