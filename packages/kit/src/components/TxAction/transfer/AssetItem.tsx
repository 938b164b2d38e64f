import { XStack, YStack, type SizableTextProps } from '@components/index'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TokenIdentity } from '@shared/tokens/knownTokens'
import { Currency } from '../../Currency/Currency'
import { Token } from '../../Token/Token'
import { TokenAmount } from '../../TokenAmount/TokenAmount'

type AssetItemProps = Pick<SizableTextProps, 'size'> & {
  direction: EDecodedTxDirection
  asset: TokenIdentity & {
    icon?: string
    isNFT?: boolean
    /** Of one. */
    price?: string
  }
  /** The sign of the price's currency; the user's own unless given. */
  currency?: string
  /** In token units. */
  amount: string
  /** Where several networks take part. */
  showNetworkIcon?: boolean
  hideValue?: boolean
  /** It was to move, but didn't. */
  hasFailed?: boolean
  /** It was to leave the account, which stopped that. */
  isCancelled?: boolean
  /** Without the digits that nobody reads. */
  isShort?: boolean
}

/** One thing that a transaction moves, and how much of it. */
export function AssetItem({
  direction,
  asset: { icon, isNFT, price, ...token },
  currency,
  amount,
  showNetworkIcon,
  size = '$bodyLgMedium',
  hideValue,
  hasFailed = false,
  isCancelled = false,
  isShort,
}: AssetItemProps) {
  const isSent = direction === EDecodedTxDirection.OUT
  const [color, sign] = isSent ? (['$text', '-'] as const) : (['$textSuccess', '+'] as const)
  return (
    <XStack alignItems="center" gap="$3">
      <Token
        size="md"
        tokenImageUri={icon}
        isNFT={isNFT}
        symbol={token.symbol}
        tokenAddress={token.address}
        isNative={token.isNative}
        networkId={token.networkId}
        showNetworkIcon={showNetworkIcon}
      />
      <YStack flexShrink={1} minWidth={0}>
        <TokenAmount
          size={size}
          color={hasFailed || isCancelled ? '$textSubdued' : color}
          hideValue={hideValue}
          amount={amount}
          token={token}
          sign={isCancelled ? undefined : sign}
          isShort={isShort}
        />
        {Number(price) > 0 && amount && (
          <Currency
            size="$bodyMd"
            color="$textSubdued"
            formatterOptions={currency ? { currency } : undefined}
            hideValue={hideValue}
          >
            {toDecimal(price).times(toDecimal(amount)).toFixed()}
          </Currency>
        )}
      </YStack>
    </XStack>
  )
}
