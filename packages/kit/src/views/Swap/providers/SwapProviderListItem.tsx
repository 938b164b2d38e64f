/*
 * Shows one quote as a row in one of two forms, and `onPress` alone decides which. With it the row
 * is a button that shows the offered amount, a lock where an approval is needed, and extra fees.
 * Without it the same row gives a reason in place of the fees and shows no amount.
 */
import { useIntl } from 'react-intl'
import { Badge, SizableText, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ESwapQuoteKind } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { SwapProviderIcon } from './SwapProviderIcon'
import { writeExtraFees } from './writeExtraFees'

/** What comes for the amount that is paid, or what is asked for the amount that is wanted. */
function Offered({ quote }: { quote: SwapQuoteResult }) {
  // The defaults step in for undefined amounts, so that the amount and its value below always
  // start from a number.
  const { kind, fromTokenInfo, toTokenInfo, fromAmount = '0', toAmount = '0' } = quote
  // In a buy the quotes differ in what has to be paid, otherwise in what comes out. Token and
  // amount are picked as a pair, so the price below belongs to the amount: '200' of a token priced
  // '1.5' hands 300 to `Currency`. Without a price that second line is left out.
  const isBuy = kind === ESwapQuoteKind.BUY
  const [token, amount] = isBuy ? [fromTokenInfo, fromAmount] : [toTokenInfo, toAmount]
  const tokenSymbol = cleanTokenSymbol(token.symbol)
  return (
    <YStack alignItems="flex-end" flexShrink={1} maxWidth="55%" $xs={{ flexBasis: '100%', maxWidth: '100%' }}>
      <SizableText size="$bodyLgMedium" textAlign="right" fontVariant="tabular-nums">
        {numberFormat(amount, { formatter: 'balance', formatterOptions: { tokenSymbol } })}
      </SizableText>
      {token.price && (
        <Currency size="$bodyMd" color="$textSubdued">
          {toDecimal(token.price).times(toDecimal(amount)).toFixed()}
        </Currency>
      )}
    </YStack>
  )
}

/** A provider with its offer, or with the reason why it has none. */
export function SwapProviderListItem({
  quote,
  isBest = false,
  isChosen = false,
  onPress,
}: {
  /**
   * A quote that failed is passed as well; its `errorMessage` is read only when the row can't be
   * pressed.
   */
  quote: SwapQuoteResult
  isBest?: boolean
  isChosen?: boolean
  /** Missing: it can't be chosen. */
  onPress?: () => void
}) {
  const { formatMessage } = useIntl()
  const { info, allowanceResult, errorMessage } = quote
  // Whatever the result holds, its mere presence counts as a needed approval.
  const needsApproval = allowanceResult !== undefined
  // An empty string when there is nothing to charge, which also keeps the label of the fees away.
  const extraFees = writeExtraFees(quote)
  // `||` lets an empty message fall back to the general text too, so the row never stands without
  // a reason.
  const reason = errorMessage || formatMessage({ id: ETranslations.swap_provider_no_offer })
  return (
    <ListItem
      role={onPress && 'button'}
      aria-pressed={onPress && isChosen}
      bg={isChosen ? '$bgSubdued' : undefined}
      $xs={{ flexWrap: 'wrap' }}
      renderAvatar={
        <SwapProviderIcon
          providerLogo={info.providerLogo}
          size="$10"
          borderRadius="$2"
          lock={onPress && needsApproval}
        />
      }
      renderItemText={
        <ListItem.Text
          flex={1}
          primary={
            <XStack alignItems="center" flexWrap="wrap" columnGap="$2" maxWidth="100%">
              <SizableText size="$bodyLgMedium" userSelect="none" maxWidth="100%">
                {info.providerName}
              </SizableText>
              {isBest && (
                <Badge badgeType="success">{formatMessage({ id: ETranslations.swap_provider_best })}</Badge>
              )}
            </XStack>
          }
          secondary={
            onPress
              ? extraFees && `${formatMessage({ id: ETranslations.swap_provider_extra_fee })}: ${extraFees}`
              : reason
          }
        />
      }
      onPress={onPress}
    >
      {onPress && <Offered quote={quote} />}
    </ListItem>
  )
}
