/*
 * Draws hardware rewards as dated records, with their total above and a placeholder when there are
 * none. The total steers the header: a string is shown, undefined draws a skeleton in its place,
 * and null leaves the header out.
 */
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HardwareReward } from '@shared/types/referral'
import { DatedRecords, type DatedRecordsProps } from '../DatedRecords'
import { EmptyData } from '../earn/EmptyData'
import { RewardAmount } from '../RewardAmount'

type HardwareRewardListProps = Pick<DatedRecordsProps<HardwareReward>, 'pages'> & {
  /** Of all orders, in the page's currency. Missing until it is there, null when it can't be read. */
  total: string | null | undefined
}

/**
 * The string '0' is truthy, so a total of nothing is still drawn as an amount and not as a
 * skeleton.
 */
function RewardTotal({ total }: Pick<HardwareRewardListProps, 'total'>) {
  const { formatMessage } = useIntl()
  return (
    <YStack p="$5" gap="$1">
      <SizableText color="$textSubdued">
        {formatMessage({ id: ETranslations.earn_referral_total_earned })}
      </SizableText>
      {total ? (
        <Currency size="$heading5xl" fontVariant="tabular-nums">
          {total}
        </Currency>
      ) : (
        <Skeleton width="$32" height="$12" />
      )}
    </YStack>
  )
}

/**
 * Name and source become the row's text, and whatever else the reward holds goes to RewardAmount.
 * Being outside the component, the function stays the same from render to render.
 */
const renderReward = ({ item: { orderName, source, ...reward } }: { item: HardwareReward }) => (
  <ListItem title={orderName} subtitle={source}>
    <RewardAmount {...reward} />
  </ListItem>
)

/** Hardware that was bought with the member's codes, and what it has brought. */
export const HardwareRewardList = ({ pages, total }: HardwareRewardListProps) => (
  <DatedRecords
    pages={pages}
    renderItem={renderReward}
    header={total === null ? undefined : <RewardTotal total={total} />}
    empty={<EmptyData />}
  />
)
