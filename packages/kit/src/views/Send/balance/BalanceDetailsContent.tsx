/*
 * Loads the parts of an account's balance and shows them as rows for the available, frozen and
 * total amounts. Skeletons take the place of the amounts until the result arrives. If the result
 * has deriveItems, the same rows follow for each address type under its own heading, all with the
 * symbol of the network.
 */
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, XStack, YStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { loadBalanceDetails, type BalanceOwner, type BalanceParts } from './loadBalanceDetails'

/**
 * The order here is the order on screen, with the total below the parts it is made of.
 */
const rows = [
  { part: 'balanceParsed', label: ETranslations.global_available },
  { part: 'frozenBalanceParsed', label: ETranslations.send_balance_frozen },
  { part: 'totalBalanceParsed', label: ETranslations.send_balance_total },
] as const

/** To the last digit: the parts have to add up. */
function PartRows({ balance, symbol }: { balance?: BalanceParts; symbol?: string }) {
  const { formatMessage } = useIntl()
  // A missing balance means that it is still loading, while an empty text means that nobody could
  // tell and becomes a dash. The text '0' is truthy, so a zero balance is still written as an
  // amount.
  return rows.map(({ part, label }) => (
    <XStack key={part} justifyContent="space-between" gap="$3">
      <SizableText size="$bodyLg" color="$textSubdued">
        {formatMessage({ id: label })}
      </SizableText>
      {balance ? (
        <NumberSizeableTextWrapper size="$bodyLgMedium" flexShrink={1} textAlign="right" hideValue>
          {balance[part] ? writeTokenAmount({ amount: balance[part], symbol }) : '-'}
        </NumberSizeableTextWrapper>
      ) : (
        <Skeleton width="$20" height="$5" />
      )}
    </XStack>
  ))
}

export function BalanceDetailsContent(owner: BalanceOwner) {
  // The fields are taken out singly because the props object is a new one whenever the parent
  // renders, and as a dependency it would start the load again.
  const { accountId, networkId, indexedAccountId, mergeDeriveAssetsEnabled } = owner
  const { formatMessage } = useIntl()
  const symbol = useNetwork({ networkId })?.symbol
  const { result } = usePromiseResult(
    () => loadBalanceDetails({ accountId, networkId, indexedAccountId, mergeDeriveAssetsEnabled }),
    [accountId, networkId, indexedAccountId, mergeDeriveAssetsEnabled],
  )
  return (
    <YStack gap="$3">
      <PartRows balance={result} symbol={symbol} />
      {result?.deriveItems?.map(({ deriveInfo: { labelKey, label = '', template }, ...balance }) => (
        <YStack key={template} gap="$2" pt="$3">
          <SizableText size="$headingSm">{labelKey ? formatMessage({ id: labelKey }) : label}</SizableText>
          <PartRows balance={balance} symbol={symbol} />
        </YStack>
      ))}
    </YStack>
  )
}
