/*
 * Shows a member's referred hardware orders: the total on top, then either an empty state or a
 * list with one row per order. The total alone chooses between the two. Both props may be missing,
 * so a page that was only partly filled still renders.
 */
import { useIntl } from 'react-intl'
import { ListView, SectionHeader, SizableText } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralPage, ReferredOrder } from '@shared/types/referral'
import { EmptyData } from './EmptyData'
import { ReferredTotal } from './ReferredTotal'

/** Such as 2026-03-07 14:05, which is how Swedish writes it. */
const writeTime = (time: string) =>
  new Date(time).toLocaleString('sv-SE', { dateStyle: 'short', timeStyle: 'short' })

/**
 * An order without createdAt gets a blank time; without that test the row would read "Invalid
 * Date". It uses no hooks, so it can stay outside the component and keep one identity between
 * renders.
 */
const renderOrder = ({ item: { orderName, source, createdAt } }: { item: ReferredOrder }) => (
  <ListItem title={orderName} subtitle={source}>
    <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums" flexShrink={0}>
      {createdAt && writeTime(createdAt)}
    </SizableText>
  </ListItem>
)

/** Hardware that was ordered with the member's codes. */
export function OrderList({ total = 0, items }: Partial<ReferralPage<ReferredOrder>>) {
  // A missing total counts as 0 and leads to the empty state, even if items were given.
  const { formatMessage } = useIntl()
  return (
    <>
      <ReferredTotal
        label={formatMessage({ id: ETranslations.referral_referred_total_orders })}
        total={total}
      />
      {total === 0 ? (
        <EmptyData />
      ) : (
        <>
          <SectionHeader title={formatMessage({ id: ETranslations.referral_order_info })} />
          <ListView data={items} renderItem={renderOrder} scrollEnabled={false} />
        </>
      )}
    </>
  )
}
