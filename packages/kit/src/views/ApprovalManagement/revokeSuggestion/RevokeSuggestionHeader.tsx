/*
 * Heads the revoke suggestion with a title, a short explanation and a shield icon. The two counts
 * decide which title is used and how urgent the icon looks.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack } from '@components/index'
import { ApprovalCounts } from '@kit/components/ApprovalListView/ApprovalCounts'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * With 2 risky and 3 inactive approvals the summary title is chosen, with 2 and 0 the one for
 * risky only, with 0 and 3 the one for inactive only. Two zeros also end at the inactive title,
 * since the risky count is checked first.
 */
const chooseTitle = ({ riskyNumber, inactiveNumber }: { riskyNumber: number; inactiveNumber: number }) => {
  if (riskyNumber === 0) return ETranslations.wallet_approval_suggestion_title_only_inactive
  return inactiveNumber > 0
    ? ETranslations.wallet_approval_suggestion_title_summary
    : ETranslations.wallet_approval_suggestion_title_only_risky
}

/** What was found, and why to do something about it. */
export function RevokeSuggestionHeader(counts: { riskyNumber: number; inactiveNumber: number }) {
  const { formatMessage } = useIntl()
  // A single risky approval is enough for the critical colour, however many inactive ones there
  // are.
  return (
    <XStack gap="$4" px="$5" pb="$4" alignItems="flex-start">
      <YStack flex={1} gap="$2">
        <SizableText role="heading" aria-level={2} size="$headingXl" textWrap="balance">
          <ApprovalCounts size="$headingXl" textId={chooseTitle(counts)} {...counts} />
        </SizableText>
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({ id: ETranslations.wallet_approval_summary_suggestion_desc_all })}
        </SizableText>
      </YStack>
      <Icon
        name="ShieldFailureSolid"
        size="$12"
        color={counts.riskyNumber > 0 ? '$iconCritical' : '$iconCaution'}
      />
    </XStack>
  )
}
