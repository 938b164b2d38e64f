import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import type { ServerAddressBadge } from '@shared/types/serverAccount'

type AddressAccountBadge = {
  isScam: boolean
  isContract: boolean
  isCex: boolean
  /** Whether the sender has sent to the recipient before. */
  interacted: EAddressInteractionStatus
  addressLabel?: string
  badges: ServerAddressBadge[]
}

const readInteraction = (interacted: EServerInteractedStatus | undefined) => {
  switch (interacted) {
    case EServerInteractedStatus.FALSE:
      return EAddressInteractionStatus.NOT_INTERACTED
    case EServerInteractedStatus.TRUE:
      return EAddressInteractionStatus.INTERACTED
    default:
      return EAddressInteractionStatus.UNKNOWN
  }
}

const readBadge = ({
  isScam = false,
  isContract = false,
  isCex = false,
  interacted,
  label: addressLabel,
  badges = [],
}: ServerReply<'fetchAddressBadges'>): AddressAccountBadge => ({
  isScam,
  isContract,
  isCex,
  interacted: readInteraction(interacted),
  addressLabel,
  badges,
})

/** What the server says of a recipient. Nothing is known on networks that it doesn't serve, or when it is silent. */
export async function getAddressAccountBadge({
  backgroundApi: { callServer, serviceNetwork, serviceValidator },
  toAddress: typed,
  timeout,
  ...params
}: ServerRequest<'fetchAddressBadges'> & {
  backgroundApi: BackgroundApi
  /** In milliseconds. */
  timeout?: number
}): Promise<AddressAccountBadge> {
  if (await serviceNetwork.isCustomNetwork({ networkId: params.networkId })) return readBadge({})
  // A tag behind an address must not hide whose it is.
  const { displayAddress: toAddress } = await serviceValidator
    .localValidateAddress({ networkId: params.networkId, address: typed })
    .catch(() => ({ displayAddress: '' }))
  try {
    const request = { ...params, toAddress: toAddress || typed }
    return readBadge(await callServer('fetchAddressBadges', request, { timeout }))
  } catch {
    return readBadge({})
  }
}
