import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { mayBeKey } from '@kit/utils/mayBeKey'
import { omitLightningScheme } from '@shared/lightning/lnurlTexts'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { ScannedPayment } from './readPayment'

const { serviceNetwork, serviceValidator } = backgroundApiProxy

/** Invoices and the like, which codes mostly write in capitals or as links. */
async function findOnLightning(text: string): Promise<ScannedPayment | undefined> {
  const networkId = getNetworkIdsMap().lightning
  const address = omitLightningScheme(text)
  const { isValid } = await serviceValidator.localValidateAddress({ networkId, address })
  const network = isValid ? await serviceNetwork.getNetworkSafe({ networkId }) : undefined
  return network && { address, network }
}

/** Most codes are an address and nothing else, which fits many networks. The one that the user is on comes first. */
export async function findScannedRecipient({
  text,
  network,
}: {
  text: string
  network?: ServerNetwork
}): Promise<(ScannedPayment & { mayBeKey?: boolean }) | undefined> {
  const onLightning = await findOnLightning(text)
  if (onLightning) return onLightning
  const { detectedNetworks } = await serviceNetwork.detectNetworksByAddress({ address: text })
  const ids = detectedNetworks.flatMap(({ networks }) => networks.map(({ networkId }) => networkId))
  const networkId = ids.find((id) => id === network?.id) ?? ids[0]
  const found = networkId ? await serviceNetwork.getNetworkSafe({ networkId }) : undefined
  return found && { address: text, network: found, mayBeKey: await mayBeKey({ text, networkIds: ids }) }
}
