/*
 * Draws the leading cell of a row: the token's picture, its symbol with a badge if the community
 * recognizes it, a line about its contract, and whatever the caller puts beneath. All of it comes
 * from the token passed in, and nothing is fetched or kept here.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack } from '@components/index'
import { NamesakeContract } from '@kit/components/Token/NamesakeContract'
import { Token } from '@kit/components/Token/Token'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { MarketListToken } from './MarketListToken'

type TokenIdentityItemProps = {
  token: MarketListToken
  showNetworkIcon?: boolean
  /** Beneath the symbol. */
  children?: ReactNode
}

/** What a row is about. */
export function TokenIdentityItem({ token, showNetworkIcon, children }: TokenIdentityItemProps) {
  const { formatMessage } = useIntl()
  // The zero `minWidth` on the row and on the text column lets a long symbol be cut short instead
  // of widening the cell. The badge doesn't shrink, so it stays visible beside a shortened symbol.
  return (
    <XStack alignItems="center" gap="$3" flex={1} minWidth={0}>
      <Token
        size="md"
        tokenImageUri={token.tokenImageUri}
        symbol={token.symbol}
        tokenAddress={token.address}
        isNative={token.isNative}
        networkId={token.networkId}
        showNetworkIcon={showNetworkIcon}
      />
      <YStack flex={1} minWidth={0}>
        <XStack alignItems="center" gap="$1">
          <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1} userSelect="none">
            {cleanTokenSymbol(token.symbol)}
          </SizableText>
          {token.communityRecognized && (
            <Icon
              name="CheckRadioSolid"
              size="$4"
              color="$iconSuccess"
              flexShrink={0}
              aria-label={formatMessage({ id: ETranslations.dexmarket_communityRecognized })}
            />
          )}
        </XStack>
        <NamesakeContract size="$bodySm" token={token} />
        {children}
      </YStack>
    </XStack>
  )
}
