/*
 * Shows perps rewards by account, as cards that also give the trading volume behind them. It
 * supplies the record layout and leaves the accordion itself to AccountRecords.
 */
import { useIntl } from 'react-intl'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralReward } from '@shared/types/referral'
import { AccountRecords, type AccountSection } from './AccountRecords'
import { RewardCard } from './RewardCard'

type PerpsRecord = Pick<ReferralReward, 'token' | 'amount' | 'fiatValue'> & {
  key: string
  tradingVolumeFiatValue: string
}

/**
 * The volume becomes the card's extra line; token, amount and fiatValue go on to RewardCard
 * unchanged.
 */
function TradingVolumeCard({ tradingVolumeFiatValue, ...reward }: Omit<PerpsRecord, 'key'>) {
  const title = useIntl().formatMessage({ id: ETranslations.perp_trades_history_title })
  return (
    <RewardCard title={title} {...reward}>
      <Currency size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
        {tradingVolumeFiatValue}
      </Currency>
    </RewardCard>
  )
}

/**
 * React keeps key for itself and doesn't pass it to the component, so it is taken out of the
 * spread and set by name.
 */
const renderRecord = ({ key, ...record }: PerpsRecord) => <TradingVolumeCard key={key} {...record} />

export const RecordsAccordionList = ({ sections }: { sections: readonly AccountSection<PerpsRecord>[] }) => (
  <AccountRecords sections={sections} renderRecord={renderRecord} />
)
