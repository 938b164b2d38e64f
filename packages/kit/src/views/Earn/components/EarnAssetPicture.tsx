import type { ComponentProps } from 'react'
import { Token } from '@kit/components/Token/Token'
import type { EarnAvailableAsset } from '@shared/types/earn'

type EarnAssetPictureProps = Pick<ComponentProps<typeof Token>, 'size'> & {
  asset: Pick<EarnAvailableAsset, 'symbol' | 'logoURI' | 'protocols'>
}

/** With its network’s at the edge, where there is only one: coins of a test network look like the real ones. */
export function EarnAssetPicture({ asset: { symbol, logoURI, protocols }, size }: EarnAssetPictureProps) {
  const [networkId, ...others] = new Set(protocols.map((protocol) => protocol.networkId))
  return (
    <Token
      size={size}
      tokenImageUri={logoURI}
      symbol={symbol}
      networkId={networkId}
      showNetworkIcon={others.length === 0}
      isNetworkNamed
    />
  )
}
