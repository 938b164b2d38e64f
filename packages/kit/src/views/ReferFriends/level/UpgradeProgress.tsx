/*
 * Shows the referred wallets against what the next level requires, as a bar and in words, or says
 * that the highest level is reached.
 */
import { useIntl } from 'react-intl'
import { Progress, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralLevelDetail } from '@shared/types/referral'
import { UpgradeProgressTitle } from './UpgradeProgressTitle'

/** How far it is to the next level. */
export function UpgradeProgress({ levels, referredWallets: count }: ReferralLevelDetail) {
  const { formatMessage } = useIntl()
  // The levels must be sorted lowest first. If none is current, findIndex gives -1 and the first
  // level counts as next; if the last is current, next is undefined.
  const next = levels[levels.findIndex(({ isCurrent }) => isCurrent) + 1]
  // The bar takes a percentage: 3 wallets of 12 required give 25.
  return (
    <YStack gap="$3">
      <UpgradeProgressTitle />
      {next ? (
        <>
          <Progress size="medium" value={(count / next.requiredWallets) * 100} aria-label={next.label} />
          <XStack justifyContent="space-between" gap="$3">
            <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
              {formatMessage(
                { id: ETranslations.referral_level_progress },
                { count, required: next.requiredWallets },
              )}
            </SizableText>
            <SizableText size="$bodyMdMedium" textAlign="right">
              {next.label}
            </SizableText>
          </XStack>
        </>
      ) : (
        <SizableText color="$textSubdued">
          {formatMessage({ id: ETranslations.referral_highest_level })}
        </SizableText>
      )}
    </YStack>
  )
}
