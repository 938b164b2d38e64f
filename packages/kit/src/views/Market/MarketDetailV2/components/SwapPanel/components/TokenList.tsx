import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { TokenListItem } from '@kit/components/TokenListItem/TokenListItem'
import { useAccountOnNetwork } from '@kit/hooks/swap/useAccountOnNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

/** Tokens of one network, with what the account has of them. */
export function TokenList({
  tokens,
  onTokenPress,
}: {
  tokens: readonly SwapPresetToken[]
  onTokenPress: (token: SwapPresetToken) => void
}) {
  const { account } = useAccountOnNetwork(tokens[0]?.networkId)
  const { result: balances = [] } = usePromiseResult(
    async () =>
      account &&
      Promise.all(
        tokens.map(async ({ networkId, contractAddress }) => {
          const owner = { accountId: account.id, accountAddress: account.address }
          const [detail] = await backgroundApiProxy.serviceSwap.fetchSwapTokenDetails({
            networkId,
            contractAddress,
            ...owner,
          })
          return detail?.balanceParsed
        }),
      ),
    [account?.id, account?.address, tokens],
  )
  return tokens.map((token, index) => (
    <TokenListItem
      key={token.contractAddress}
      token={{ ...token, address: token.contractAddress }}
      tokenImageSrc={token.logoURI}
      tokenName={token.name}
      tokenSymbol={token.symbol}
      balance={balances[index]}
      onPress={() => onTokenPress(token)}
    />
  ))
}
