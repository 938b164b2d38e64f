/*
 * Lays out commission rates as a table with one row per subject and a column each for the member
 * and the friend. It is built from stacks, so the ARIA roles tell screen readers what is a row, a
 * header or a cell.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack, type SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePercent } from '@shared/numbers/writePercent'
import type { CommissionRate } from './listCommissionRates'

/**
 * Every row is laid out on its own, so the fixed width is what lines the columns up. The props
 * come last to let the header cells replace role, size and colour.
 */
const Share = (props: SizableTextProps) => (
  <SizableText
    role="cell"
    size="$bodyMdMedium"
    width={80}
    textAlign="right"
    fontVariant="tabular-nums"
    {...props}
  />
)

/** Who gets how much of a friend's fees and earnings. */
export function RateTable({ commissionRates }: { commissionRates: readonly CommissionRate[] }) {
  const { formatMessage } = useIntl()
  // Without rates the header would stand alone.
  if (commissionRates.length === 0) return null
  const title = { role: 'columnheader', size: '$bodySm', color: '$textSubdued' } as const
  return (
    <YStack role="table" gap="$2">
      <XStack role="row" justifyContent="flex-end">
        <Share {...title}>{formatMessage({ id: ETranslations.referral_rate_you })}</Share>
        <Share {...title}>{formatMessage({ id: ETranslations.referral_rate_friend })}</Share>
      </XStack>
      {commissionRates.map(({ subject, rate: { label, you, invitee } }) => (
        <XStack key={subject} role="row">
          <SizableText role="rowheader" size="$bodyMd" color="$textSubdued" flex={1} minWidth={0}>
            {label}
          </SizableText>
          <Share>{writePercent(you)}</Share>
          <Share>{writePercent(invitee)}</Share>
        </XStack>
      ))}
    </YStack>
  )
}
