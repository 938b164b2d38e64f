/*
 * Fetches what one account holds and draws the balance with its fiat value below. The fetching
 * itself comes from the caller as `fetchHolding`, so this part knows only the states of the
 * answer: a skeleton, nothing, or the amounts.
 */
import { Skeleton, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { TokenDetail } from '@shared/types/serverToken'

export type FetchHolding = (accountId: string) => Promise<TokenDetail | undefined>

/** What lies at the addresses of one type. Nothing is said where nobody can tell. */
export function AddressTypeHolding({
  accountId,
  fetchHolding,
}: {
  accountId: string
  fetchHolding: FetchHolding
}) {
  // A failed fetch becomes null, which ends in an empty place instead of the skeleton. A change of
  // account asks again, a new `fetchHolding` alone doesn't.
  const { result } = usePromiseResult(() => fetchHolding(accountId).catch(() => null), [accountId])
  if (result === undefined) return <Skeleton width="$16" height="$5" />
  if (!result?.balanceParsed) return null
  const { info, balanceParsed, fiatValue, price } = result
  // The fiat line needs a price above 0, so a token without one isn't shown as worth nothing.
  return (
    <YStack alignItems="flex-end">
      <NumberSizeableTextWrapper
        hideValue
        formatter="balance"
        formatterOptions={{ tokenSymbol: info.symbol }}
        size="$bodyMdMedium"
      >
        {balanceParsed}
      </NumberSizeableTextWrapper>
      {toDecimalOr(0, price).gt(0) && (
        <Currency hideValue size="$bodyMd" color="$textSubdued">
          {fiatValue}
        </Currency>
      )}
    </YStack>
  )
}
