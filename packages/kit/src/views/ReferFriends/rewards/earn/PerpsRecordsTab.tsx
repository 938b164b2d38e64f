/*
 * Turns the perps rewards from usePerpsRecords into accordion sections and shows them in
 * RecordsFrame. Unlike the earn tab, it has no further pages to ask for.
 */
import type { PerpsRewardRecords, RewardFilter } from '@shared/types/referral'
import { RecordsAccordionList } from './RecordsAccordionList'
import { RecordsFrame } from './RecordsFrame'
import { usePerpsRecords } from './usePerpsRecords'

/**
 * The account address is the section's key. A reward's key joins network and token: n1 and 0xabc
 * give n1_0xabc, so the same address on two networks stays apart.
 */
const toSections = ({ items }: PerpsRewardRecords) =>
  items.map(({ accountAddress, fiatValue, items: rewards }) => ({
    key: accountAddress,
    accountAddress,
    fiatValue,
    items: rewards.map((reward) => ({
      ...reward,
      key: `${reward.token.networkId}_${reward.token.address}`,
    })),
  }))

/**
 * Missing records stay undefined for the frame, while records without items give a list that shows
 * its own empty state.
 */
const renderList = (records: PerpsRewardRecords | undefined) =>
  records && <RecordsAccordionList sections={toSections(records)} />

/** For one filter: give it a key for each. */
export function PerpsRecordsTab(filter: RewardFilter) {
  const { recordsAvailable, recordsTotal, isLoading, refresh } = usePerpsRecords(filter)
  return (
    <RecordsFrame
      undistributed={recordsAvailable?.fiatValue}
      lists={{ available: renderList(recordsAvailable), total: renderList(recordsTotal) }}
      isLoading={isLoading}
      refresh={refresh}
    />
  )
}
