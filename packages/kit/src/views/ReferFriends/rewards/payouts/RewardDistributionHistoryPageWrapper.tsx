/*
 * Shows the history of payouts, read part by part and grouped by DatedRecords, with MissingAddress
 * above it. Each record is drawn by PayoutRow, and an empty history gets its own placeholder.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralPayout } from '@shared/types/referral'
import { ReferFriendsPage } from '../../components'
import { useRedirectWhenNotLoggedIn } from '../../hooks/useRedirectWhenNotLoggedIn'
import { DatedRecords } from '../DatedRecords'
import { useRecordPages } from '../useRecordPages'
import { MissingAddress } from './MissingAddress'
import { PayoutRow } from './PayoutRow'

/**
 * The first part is asked for without a cursor, each later one with the `next` of the part before.
 */
const readPayouts = (cursor?: string) => backgroundApiProxy.serviceReferralCode.getEarnRewardHistory(cursor)
const renderPayout = ({ item }: { item: ReferralPayout }) => <PayoutRow payout={item} />

export function RewardDistributionHistoryPageWrapper() {
  const { formatMessage } = useIntl()
  // The history has no filter, so unlike the hardware rewards it needs no key to keep its pages
  // apart.
  const pages = useRecordPages(readPayouts)
  useRedirectWhenNotLoggedIn()
  return (
    <ReferFriendsPage title={formatMessage({ id: ETranslations.referral_payouts })} scrollEnabled={false}>
      <MissingAddress />
      <DatedRecords
        pages={pages}
        renderItem={renderPayout}
        empty={
          <Empty
            icon="GiftOutline"
            title={formatMessage({ id: ETranslations.referral_payouts_empty })}
            description={formatMessage({ id: ETranslations.referral_payouts_empty_desc })}
          />
        }
      />
    </ReferFriendsPage>
  )
}
