/*
 * Draws a token's row as two columns, the name side and the amount side, from one set of props.
 * Each part looks up its own values by the token's key, so a row needs only the token itself. Both
 * columns ask whether a price is known, and leave out what would otherwise read as worth 0. An
 * error boundary around the two puts the token's address in their place when drawing fails.
 */
import { memo, type ReactNode } from 'react'
import { SizableText, XStack, YStack, type SizableTextProps } from '@components/index'
import { useIsTokenOld, useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import type { AccountToken } from '@shared/types/serverToken'
import { ErrorBoundaryBase } from '../ErrorBoundary/ErrorBoundaryBase'
import { TokenBalanceView } from './TokenBalanceView'
import { TokenIconView } from './TokenIconView'
import { TokenNameView } from './TokenNameView'
import { TokenPriceChangeView } from './TokenPriceChangeView'
import { TokenPriceView } from './TokenPriceView'
import { TokenValueView } from './TokenValueView'

export type TokenRowViewProps = {
  token: AccountToken
  tableLayout?: boolean
  isTokenSelector?: boolean
  showNetworkIcon?: boolean
  /** The list spans all networks. */
  isAllNetworks?: boolean
  /**
   * Left out, it follows isTokenSelector.
   */
  withAggregateBadge?: boolean
  withNetwork?: boolean
  /** Follows the choice to hide values, unless this is false. */
  hideValue?: boolean
}

/**
 * An equal weight from a basis of 0 gives both columns the same width whatever they hold, and the
 * minimum of 0 lets long text be cut.
 */
const growing = { flexGrow: 1, flexBasis: 0, minWidth: 0 } as const
/**
 * The look of the second line in either column, and of the address shown after an error.
 */
const quiet: SizableTextProps = { size: '$bodyMd', color: '$textSubdued', numberOfLines: 1 }

/** An amount that nobody knows the price of isn't worth 0. */
const useHasNoPrice = ({ $key }: AccountToken): boolean => {
  const value = useTokenValue({ $key })
  // No record means not known yet, which isn't the same as no price, so the placeholders stay. The
  // negated comparisons also catch text that is no number: price 0 with worth 'abc' has no price,
  // while price 0 with worth 3000 counts as priced.
  return value !== undefined && !(Number(value.price) > 0) && !(Number(value.fiatValue) > 0)
}

function NameColumn(props: TokenRowViewProps) {
  const { token, tableLayout, isTokenSelector, isAllNetworks, withNetwork } = props
  const { $key, networkId, address, isNative, isAggregateToken, symbol, commonSymbol, logoURI, name } = token
  // In these layouts the second line holds the token's name instead of its price.
  const isTall = tableLayout || isTokenSelector
  const hasNoPrice = useHasNoPrice(token)
  const place = { networkId, isAllNetworks, isAggregateToken }
  // The title is the first of common symbol, symbol, name and address that isn't empty, the common
  // symbol only for a token of several networks. A native coin passes no address to it, so no
  // contract is looked at there. The second name line gets none either, or a namesake's contract
  // would show twice.
  return (
    <XStack
      alignItems="center"
      gap="$3"
      {...(isTall ? growing : { maxWidth: '60%', flexShrink: 1 })}
      $xs={{ maxWidth: '100%' }}
    >
      <TokenIconView
        $key={$key}
        icon={logoURI}
        symbol={symbol}
        address={address}
        isNative={isNative}
        showNetworkIcon={props.showNetworkIcon}
        {...place}
      />
      <YStack flexShrink={1} minWidth={0}>
        <TokenNameView
          name={(isAggregateToken && commonSymbol) || symbol || name || address}
          address={isNative ? undefined : address}
          withNetwork={withNetwork}
          withAggregateBadge={props.withAggregateBadge ?? isTokenSelector}
          textProps={{ size: tableLayout ? '$bodyMdMedium' : '$bodyLgMedium' }}
          {...place}
        />
        {isTall || hasNoPrice ? (
          <TokenNameView name={name} showNetworkName textProps={quiet} {...place} />
        ) : (
          <XStack flexWrap="wrap" columnGap="$1.5">
            <TokenPriceView $key={$key} {...quiet} />
            <TokenPriceChangeView $key={$key} size="$bodyMd" numberOfLines={1} flexShrink={0} />
          </XStack>
        )}
      </YStack>
    </XStack>
  )
}

/**
 * Here hideValue is true unless the caller says false; true only means that the user's setting is
 * followed.
 */
function BalanceColumn({ token, tableLayout, isTokenSelector, hideValue = true }: TokenRowViewProps) {
  const { $key } = token
  // Amounts that are out of date are greyed, not removed.
  const isOld = useIsTokenOld(token)
  const hasNoPrice = useHasNoPrice(token)
  const isCompact = tableLayout && !isTokenSelector
  const isTall = isTokenSelector || tableLayout
  // Outside a table the automatic margin pushes the amounts to the right edge. On the smallest
  // screens a basis of 100% lets them take a line of their own where the row wraps.
  return (
    <YStack
      alignItems="flex-end"
      {...(tableLayout ? growing : { flexShrink: 0, ml: 'auto' })}
      maxWidth={isTall ? '$36' : '64%'}
      $xs={{ flexBasis: '100%', maxWidth: '100%' }}
    >
      <TokenBalanceView
        $key={$key}
        symbol=""
        size={isCompact ? '$bodyMdMedium' : '$bodyLgMedium'}
        color={isOld ? '$textSubdued' : undefined}
        textAlign="right"
        numberOfLines={1}
        hideValue={hideValue}
      />
      {!hasNoPrice && <TokenValueView $key={$key} textAlign="right" hideValue={hideValue} {...quiet} />}
    </YStack>
  )
}

/** One token that can't be drawn leaves the others, and the page around them, as they are. */
class ColumnsOrAddress extends ErrorBoundaryBase<TokenRowViewProps & { children?: ReactNode }> {
  /** Its next record may be sound. */
  override componentDidUpdate({ token }: TokenRowViewProps) {
    // Compares the objects, not their contents. Clearing the error causes another update with the
    // same token, which stops here, so a record that fails again shows its address and doesn't
    // loop.
    if (token !== this.props.token && this.state.error !== undefined) this.setState({ error: undefined })
  }

  override render() {
    if (this.state.error !== undefined)
      return <SizableText {...quiet}>{this.props.token.address}</SizableText>
    return (
      <>
        <NameColumn {...this.props} />
        <BalanceColumn {...this.props} />
      </>
    )
  }
}

/** The two columns of a token's row: what it is, and how much of it there is. A row that may wrap has room for both. */
export const TokenRowView = memo((props: TokenRowViewProps) => <ColumnsOrAddress {...props} />)
TokenRowView.displayName = 'TokenRowView'
