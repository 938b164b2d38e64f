import { Token } from '@kit/components/Token/Token'
import type { StakeProtocolListItem } from '@shared/types/earn'

/** Of a provider, with its network's at the edge. */
export const ProtocolPicture = ({ network, provider }: StakeProtocolListItem) => (
  <Token
    size="lg"
    borderRadius="$2"
    tokenImageUri={provider.logoURI}
    symbol={provider.name}
    networkImageUri={network.logoURI}
    networkId={network.networkId}
    showNetworkIcon
  />
)
