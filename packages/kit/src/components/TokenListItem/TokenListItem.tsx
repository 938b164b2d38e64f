import type { ReactNode } from 'react'
import { SizableText, useMedia, XStack, YStack, type TextMatch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '@kit/components/Token/NamesakeContract'
import { Token } from '@kit/components/Token/Token'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { cleanTokenName, cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { TokenIdentity } from '@shared/tokens/knownTokens'

type TokenListItemProps = {
  /** Finds the picture of a token that comes without one, and tells it from its namesakes. */
  token?: TokenIdentity
  tokenImageSrc?: string
  tokenName?: string
  tokenSymbol: string
  networkImageSrc?: string
  /** Reads out the network’s name, where only its picture tells it. */
  isNetworkNamed?: boolean
  /** Of a search, whose hits may go by the same name: their contracts are shown. */
  isSearch?: boolean
  tokenContrastAddress?: string
  /** In token units. */
  balance?: string
  valueProps?: { value: string; currency: string }
  /** Looks like it. What a press then says is the caller's. */
  disabled?: boolean
  onPress?: () => unknown
  /** Where a search has hit the symbol. */
  titleMatchStr?: TextMatch
  /** Stands behind the row, with presses of its own. */
  moreComponent?: ReactNode
}

/** A token that can be chosen, with what the account has of it. */
export function TokenListItem(props: TokenListItemProps) {
  const { token, tokenImageSrc, tokenName, tokenSymbol, networkImageSrc, isSearch = false, ...others } = props
  const { isNetworkNamed, tokenContrastAddress, balance, valueProps, disabled, ...rest } = others
  const { onPress, titleMatchStr, moreComponent } = rest
  const { md } = useMedia()
  const shownAddress = (isSearch && tokenContrastAddress) || undefined
  const symbol = cleanTokenSymbol(tokenSymbol)
  return (
    <XStack alignItems="center" pr={moreComponent ? '$3' : undefined}>
      <ListItem
        role="button"
        flex={1}
        minWidth={0}
        mr={moreComponent ? 0 : undefined}
        aria-disabled={disabled}
        opacity={disabled ? 0.5 : undefined}
        $xs={{ flexWrap: 'wrap' }}
        renderAvatar={
          <Token
            tokenImageUri={tokenImageSrc}
            symbol={tokenSymbol}
            tokenAddress={token?.address}
            isNative={token?.isNative}
            networkId={token?.networkId}
            networkImageUri={networkImageSrc}
            showNetworkIcon
            isNetworkNamed={isNetworkNamed}
          />
        }
        title={symbol}
        // Of a symbol that had to be cleaned, the places are others.
        titleMatch={symbol === tokenSymbol ? titleMatchStr : undefined}
        titleProps={{ numberOfLines: 1, maxWidth: '100%' }}
        subtitle={
          <>
            {Boolean(tokenName) && (
              <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} maxWidth="100%">
                {cleanTokenName(tokenName ?? '')}
              </SizableText>
            )}
            {token && !shownAddress && (
              <NamesakeContract size="$bodySm" token={{ ...token, symbol: tokenSymbol }} />
            )}
            {shownAddress && (
              <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1} maxWidth="100%">
                {md ? accountHelpers.shortenAddress({ address: shownAddress }) : shownAddress}
              </SizableText>
            )}
          </>
        }
        onPress={onPress}
      >
        {(balance || valueProps) && (
          <YStack
            alignItems="flex-end"
            flexShrink={0}
            maxWidth="64%"
            $xs={{ flexBasis: '100%', maxWidth: '100%' }}
          >
            {balance && (
              <NumberSizeableTextWrapper hideValue size="$bodyLgMedium" formatter="balance" numberOfLines={1}>
                {balance}
              </NumberSizeableTextWrapper>
            )}
            {valueProps && (
              <NumberSizeableTextWrapper
                hideValue
                size="$bodyMd"
                color="$textSubdued"
                formatter="value"
                formatterOptions={{ currency: valueProps.currency }}
                numberOfLines={1}
              >
                {valueProps.value}
              </NumberSizeableTextWrapper>
            )}
          </YStack>
        )}
      </ListItem>
      {moreComponent}
    </XStack>
  )
}
