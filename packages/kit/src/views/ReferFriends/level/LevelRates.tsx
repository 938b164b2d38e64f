/*
 * Draws a small table of commission rates, with one row for each entry from listCommissionRates
 * and two columns, for the member and for the invited friend.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack, type SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralRates } from '@shared/types/referral'
import { listCommissionRates } from '../components/listCommissionRates'

/**
 * The fixed width keeps headings and figures in line across separate rows. Props are spread last,
 * so a caller can override these defaults.
 */
const Cell = (props: SizableTextProps) => (
  <SizableText width="$16" textAlign="right" fontVariant="tabular-nums" {...props} />
)

/** Who gets which share of what, in percent. */
export function LevelRates({ rates }: { rates: ReferralRates }) {
  const { formatMessage } = useIntl()
  // The heading row has no label cell, so it is pushed to the right end to sit above the figures.
  // Rates are already percentages: 10 prints as 10%.
  return (
    <YStack gap="$2">
      <XStack gap="$2" justifyContent="flex-end">
        <Cell size="$bodySm" color="$textSubdued">
          {formatMessage({ id: ETranslations.referral_rate_you })}
        </Cell>
        <Cell size="$bodySm" color="$textSubdued">
          {formatMessage({ id: ETranslations.referral_rate_friend })}
        </Cell>
      </XStack>
      {listCommissionRates(rates).map(({ subject, rate }) => (
        <XStack key={subject} gap="$2">
          <SizableText size="$bodyMd" flex={1}>
            {rate.label}
          </SizableText>
          <Cell size="$bodyMdMedium">{`${rate.you}%`}</Cell>
          <Cell size="$bodyMdMedium">{`${rate.invitee}%`}</Cell>
        </XStack>
      ))}
    </YStack>
  )
}
