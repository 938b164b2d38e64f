/*
 * Sums up a run before it starts, with one row per network giving the number of transactions and
 * their fee. A skeleton holds the place until the shares are there, while the description above is
 * shown at once.
 */
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, XStack, YStack, type SizableTextProps } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { NetworkShare } from './estimateRun'

/**
 * The props are spread last, so a caller's colour replaces the subdued one, as the network error
 * does.
 */
const Fact = (props: SizableTextProps) => (
  <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums" {...props} />
)

/**
 * There are three cases: isUnanswered shows the network error in place of the fee line, a fee is
 * shown as approximate, and neither gives a dash. The fee already covers all transactions of the
 * share, so it must not be multiplied by count here.
 */
function ShareRow({ networkId, count, fee, isUnanswered }: NetworkShare) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  // Built before it is known whether there is a fee, hence the optional access.
  const formatterOptions = { tokenSymbol: fee?.symbol, keepLeadingZero: true }
  return (
    <XStack gap="$3">
      <NetworkAvatar networkId={networkId} size="$8" />
      <YStack flex={1} minWidth={0}>
        <SizableText size="$bodyLgMedium">{network?.name}</SizableText>
        <Fact>
          {formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_transactions }, { count })}
        </Fact>
        {isUnanswered ? (
          <Fact color="$textCaution">
            {formatMessage({ id: ETranslations.global_network_error_help_text })}
          </Fact>
        ) : (
          <Fact>
            {`${formatMessage({ id: ETranslations.swap_history_detail_network_fee })}: `}
            {fee ? `≈ ${numberFormat(fee.amount, { formatter: 'payment', formatterOptions })}` : '-'}
          </Fact>
        )}
      </YStack>
    </XStack>
  )
}

/** What the user agrees to: how many transactions, on which networks, and for about what fee. */
export function RunSummary({ shares }: { shares?: NetworkShare[] }) {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$4" mx="$5" my="$2" p="$4" borderRadius="$3" bg="$bgSubdued">
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_desc })}
      </SizableText>
      {shares ? shares.map((share) => <ShareRow key={share.networkId} {...share} />) : <Skeleton.BodyLg />}
    </YStack>
  )
}
