import type { ComponentProps } from 'react'
import { Token } from '@kit/components/Token/Token'
import type { SwapToken } from '@shared/types/swapToken'

type SwapTokenPictureProps = Pick<ComponentProps<typeof Token>, 'size'> & {
  token: SwapToken
  /** With the network's picture on it. */
  hasNetwork?: boolean
}

export const SwapTokenPicture = ({ token, size, hasNetwork = false }: SwapTokenPictureProps) => (
  <Token
    size={size}
    tokenImageUri={token.logoURI}
    symbol={token.symbol}
    tokenAddress={token.contractAddress}
    isNative={token.isNative}
    networkId={token.networkId}
    networkImageUri={hasNetwork ? token.networkLogoURI : undefined}
    showNetworkIcon={hasNetwork}
    isNetworkNamed
  />
)
