/*
 * Draws the head of the token page, from the icon and the balance down to the actions and the
 * price. It loads no amounts itself: while those passed in are undefined, a skeleton takes the
 * place of the balance and the price row is left out. The actions don't wait for them. A price of
 * zero counts as no price, which hides the fiat value and the price row but not the balance.
 */
import { SizableText, Skeleton, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '@kit/components/Token/NamesakeContract'
import { Token } from '@kit/components/Token/Token'
import { useAccountData } from '@kit/hooks/useAccountData'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { MovedCoinsNote } from '@kit/views/Home/tokens/MovedCoinsNote'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETabRoutes } from '@shared/routes'
import { TokenActions } from './TokenActions'
import { TokenPrice } from './TokenPrice'
import type { TokenTab } from './TokenTab'
import { useDisplayAccountAddress } from './useDisplayAccountAddress'
import type { useTokenAmounts } from './useTokenAmounts'

/** Where the amount lies. */
function TokenPlace({ accountId, networkId }: TokenTab) {
  const { account, network } = useAccountData({ accountId, networkId })
  // Whether the address is named beside the network depends on the network; the address itself is
  // worked out in any case, since hooks can't be skipped.
  const { displayAccountAddress } = useDisplayAccountAddress({ networkId })
  const address = useDisplayAddress({ networkId, address: account?.address ?? '' })
  // Either part may be missing: the name until the network is known, the address where it isn't to
  // be shown. The filter below drops undefined and false alike, so ['Polygon', false] becomes
  // 'Polygon' with no stray dot.
  const texts = [network?.name, displayAccountAddress && accountHelpers.shortenAddress({ address })]
  return (
    <XStack alignItems="center" gap="$1.5">
      <NetworkAvatar networkId={networkId} size="$4" />
      <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
        {texts.filter(Boolean).join(' · ')}
      </SizableText>
    </XStack>
  )
}

/**
 * The type of the amounts is taken from the hook that makes them, so a change there shows up here
 * when compiling. The import is of a type, so this module doesn't load the hook.
 */
type TokenSummaryProps = Pick<ReturnType<typeof useTokenAmounts>, 'amounts'> & {
  /**
   * Has to be a whole tab; UnheldToken completes the others before they get here.
   */
  tab: TokenTab
  walletId: string
}

/** How much of the token there is, and what can be done with it. */
export function TokenSummary({ tab, walletId, amounts }: TokenSummaryProps) {
  const { token } = tab
  const { switchTab } = useAppNavigation()
  // The price is turned into a number for both tests below: '1.5' passes, while '0' gives 0 and
  // 'abc' gives NaN, neither of which is greater than 0.
  return (
    <YStack gap="$5" px="$5" pt="$3" pb="$5">
      <YStack alignItems="center" gap="$2">
        <Token
          size="xl"
          tokenImageUri={token.logoURI}
          symbol={token.symbol}
          tokenAddress={token.address}
          isNative={token.isNative}
          networkId={token.networkId}
        />
        {amounts ? (
          <>
            <NumberSizeableTextWrapper
              size="$heading3xl"
              textAlign="center"
              formatter="balance"
              formatterOptions={{ tokenSymbol: token.symbol }}
              hideValue
              testID="token-balance"
            >
              {amounts.balanceParsed}
            </NumberSizeableTextWrapper>
            {Number(amounts.price) > 0 && (
              <Currency size="$bodyLg" color="$textSubdued" hideValue>
                {amounts.fiatValue}
              </Currency>
            )}
          </>
        ) : (
          <Skeleton.Heading3Xl />
        )}
        <NamesakeContract isShort={false} color="$textSubdued" textAlign="center" token={token} />
        <TokenPlace {...tab} />
      </YStack>
      <TokenActions tab={tab} walletId={walletId} />
      {/* The home page, to which it leads, is that of the user's own account. */}
      {!accountHelpers.isUrlAccountFn(tab) && (
        <MovedCoinsNote tokens={[token]} onLeave={() => switchTab(ETabRoutes.Home)} />
      )}
      {amounts && Number(amounts.price) > 0 && <TokenPrice token={token} {...amounts} />}
    </YStack>
  )
}
