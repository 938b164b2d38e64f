/*
 * Titles the previewed accounts with their numbers and, if some can be chosen, makes that title a
 * checkbox for all of them. The ticks live with the caller, which passes in the counts.
 */
import { useIntl } from 'react-intl'
import { Button, Checkbox, SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { IndexRange } from './planBatch'

type PreviewHeadingProps = {
  range: IndexRange
  /** Of the accounts that can be chosen. */
  freeCount: number
  /**
   * Counted among the free accounts too, or the comparison with `freeCount` would not hold.
   */
  chosenCount: number
  onChooseAll: (isChosen: boolean) => void
  /** Leads to accounts of other numbers. */
  onOpenForm?: () => void
}

/** Names the accounts that stand beneath it, and chooses them all. */
export function PreviewHeading({
  range,
  freeCount,
  chosenCount,
  onChooseAll,
  onOpenForm,
}: PreviewHeadingProps) {
  const { formatMessage } = useIntl()
  // Indexes begin at 0 and the shown numbers at 1, so 10 to 19 reads as 11 to 20.
  const name = formatMessage(
    { id: ETranslations.wallet_accounts_range },
    { first: range.fromIndex + 1, last: range.toIndex + 1 },
  )
  const look = { size: '$bodyMdMedium', color: '$textSubdued' } as const
  // Of 10 free accounts, 0 chosen leave the box empty, 3 make it indeterminate and 10 tick it.
  return (
    <XStack alignItems="center" justifyContent="space-between" minHeight={44} gap="$2">
      {freeCount > 0 ? (
        <Checkbox
          alignSelf="center"
          flexShrink={1}
          value={chosenCount > 0 && (chosenCount === freeCount || 'indeterminate')}
          onChange={onChooseAll}
          label={name}
          labelProps={look}
        />
      ) : (
        <SizableText {...look} flexShrink={1}>
          {name}
        </SizableText>
      )}
      {onOpenForm && (
        <Button size="small" variant="tertiary" mr="$-2" onPress={onOpenForm}>
          {formatMessage({ id: ETranslations.wallet_copy_addresses_range })}
        </Button>
      )}
    </XStack>
  )
}
