import { Stack, XStack } from '@components/index'
import type { SwapToken } from '@shared/types/swapToken'
import { SwapTokenPicture } from '../tokens/SwapTokenPicture'

const Picture = ({ token }: { token: SwapToken }) => (
  <Stack p="$0.5" borderRadius="$full" bg="$bgApp">
    <SwapTokenPicture token={token} size="sm" />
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
