import type { BackgroundApi } from '@background/api/BackgroundApi'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

/** Whether a fee is so high that the user has to confirm it. So it is when the server can't tell. */
export async function preCheckIsFeeInfoOverflow({
  backgroundApi: { serviceNetwork, serviceSend },
  ...feeFacts
}: ServerRequest<'preSendTransaction'> & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const { networkId } = feeFacts
  const { enabled, settings } = await devSettingsPersistAtom.get()
  if (enabled && settings?.enableMockHighTxFee) return true
  try {
    if (await serviceNetwork.isCustomNetwork({ networkId })) return false
    if (networkHelpers.isLightningNetworkByNetworkId(networkId)) return false
    const client = await serviceSend.getClient(EServiceEndpointEnum.Wallet)
    const reply = await client.post<ServerApiEnvelope<ServerReply<'preSendTransaction'>>>(
      serverCalls.preSendTransaction.path,
      feeFacts,
    )
    return !reply.data.data.success
  } catch {
    return true
  }
}
