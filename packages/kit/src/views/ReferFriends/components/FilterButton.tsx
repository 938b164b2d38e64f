/*
 * Shows a button that opens a popover with two selects, one for the time range and one for the
 * invite code. The filter's state lives in the caller's `useRewardFilter`: the form reads it from
 * the props and sends each choice straight back, so there is no draft to confirm or discard.
 */
import { useIntl } from 'react-intl'
import { Button, IconButton, Popover, Select, SizableText, YStack } from '@components/index'
import { EExportTimeRange } from '@shared/enums/exportInvites'
import { ETranslations } from '@shared/locale/ETranslations'
import { useInviteCodeList } from '../hooks/useInviteCodeList'
import type { useRewardFilter } from '../hooks/useRewardFilter'

/**
 * Tied to the hook's result, so that a caller can spread it onto the button and a change of its
 * shape shows up here as a type error.
 */
type FilterButtonProps = ReturnType<typeof useRewardFilter>

/**
 * Holds message ids, not texts, as the translation needs the hook inside the component. The order
 * is the one shown.
 */
const ranges = [
  { value: EExportTimeRange.All, id: ETranslations.referral_all_time },
  { value: EExportTimeRange.OneMonth, id: ETranslations.referral_last_month },
  { value: EExportTimeRange.ThreeMonths, id: ETranslations.referral_last_three_months },
  { value: EExportTimeRange.SixMonths, id: ETranslations.referral_last_six_months },
]

/** No code looks like it. */
const allCodes = 'all'

/**
 * A select needs a value for "all codes", while the filter expresses it by an undefined
 * `inviteCode`. So undefined is shown as `allCodes`, and choosing that entry calls `updateFilter({
 * inviteCode: undefined })`; any other code passes unchanged. Each update names just the field
 * that changed.
 */
function FilterForm({ filterState, updateFilter, resetFilter, isFiltered }: FilterButtonProps) {
  const { formatMessage } = useIntl()
  const { codeListData } = useInviteCodeList()
  // Until the codes have loaded, the select offers the entry for all codes alone.
  const codes = codeListData?.items ?? []
  const timeTitle = formatMessage({ id: ETranslations.referral_time_range })
  const codeTitle = formatMessage({ id: ETranslations.referral_invite_code })
  return (
    <YStack p="$5" gap="$4">
      <YStack gap="$1.5">
        <SizableText size="$bodyMdMedium">{timeTitle}</SizableText>
        <Select
          title={timeTitle}
          value={filterState.timeRange}
          items={ranges.map(({ value, id }) => ({ value, label: formatMessage({ id }) }))}
          onChange={(timeRange) => updateFilter({ timeRange })}
        />
      </YStack>
      <YStack gap="$1.5">
        <SizableText size="$bodyMdMedium">{codeTitle}</SizableText>
        <Select
          title={codeTitle}
          value={filterState.inviteCode ?? allCodes}
          items={[
            { value: allCodes, label: formatMessage({ id: ETranslations.referral_all_codes }) },
            ...codes.map(({ code, note }) => ({ value: code, label: code, description: note })),
          ]}
          onChange={(code) => updateFilter({ inviteCode: code === allCodes ? undefined : code })}
        />
      </YStack>
      <Button disabled={!isFiltered} onPress={resetFilter}>
        {formatMessage({ id: ETranslations.global_reset })}
      </Button>
    </YStack>
  )
}

/** Narrows the records to a time and to one of the member's codes. */
export function FilterButton(props: FilterButtonProps) {
  const title = useIntl().formatMessage({ id: ETranslations.global_filter })
  return (
    <Popover
      title={title}
      placement="bottom-end"
      renderTrigger={
        <IconButton
          variant={props.isFiltered ? 'secondary' : 'tertiary'}
          icon="Filter1Outline"
          title={title}
        />
      }
      renderContent={() => <FilterForm {...props} />}
    />
  )
}
