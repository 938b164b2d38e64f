import { useNetwork } from '@kit/hooks/useNetwork'
import { NetworkAvatarBase, type NetworkAvatarBaseProps } from './NetworkAvatarBase'

type NetworkAvatarProps = Omit<
  NetworkAvatarBaseProps,
  'networkId' | 'logoURI' | 'networkName' | 'isAllNetworks'
> & {
  networkId?: string
}

export function NetworkAvatar({ networkId, isCustomNetwork, ...props }: NetworkAvatarProps) {
  const network = useNetwork({ networkId })
  return (
    <NetworkAvatarBase
      networkId={networkId}
      logoURI={network?.logoURI}
      networkName={network?.name}
      isAllNetworks={network?.isAllNetworks}
      isCustomNetwork={isCustomNetwork ?? network?.isCustomNetwork}
      {...props}
    />
  )
}
