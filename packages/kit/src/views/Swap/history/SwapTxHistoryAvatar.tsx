import { Stack, XStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { SwapToken } from '@shared/types/swapToken'

const Picture = ({ token }: { token: SwapToken }) => (
  <Stack p="$0.5" borderRadius="$full" bg="$bgApp">
    <Token
      size="sm"
      tokenImageUri={token.logoURI}
      symbol={token.symbol}
      tokenAddress={token.contractAddress}
      isNative={token.isNative}
      networkId={token.networkId}
    />
  </Stack>
)

/** What was paid, and half over it what came for it. */
export const SwapTxHistoryAvatar = ({ fromToken, toToken }: { fromToken: SwapToken; toToken: SwapToken }) => (
  <XStack flexShrink={0}>
    <Picture token={fromToken} />
    <Stack ml="$-2.5">
      <Picture token={toToken} />
    </Stack>
  </XStack>
)
