/*
 * Lists the open orders of the active account, with a notice when there are none. Orders and
 * account come from one atom, paging and waiting are left to `CommonTableListView`, and each order
 * is drawn by `OpenOrderRow`.
 */
import { useIntl } from 'react-intl'
import { Empty, MovingRows, useMedia } from '@components/index'
import { usePerpsActiveOpenOrdersAtom, type PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { useIsLoaded } from './hooks/useIsLoaded'
import { CommonTableListView } from './List/CommonTableListView'
import { openOrderColumns } from './OpenOrderRow/openOrderColumns'
import { OpenOrderRow } from './OpenOrderRow/OpenOrderRow'

/**
 * `MovingRows` and the list both use this key, so they agree on which row is which.
 */
const keyOf = ({ oid }: PerpsOpenOrder) => `${oid}`

/** What the active account has ordered and nobody has taken yet. */
export function PerpOpenOrdersList() {
  const { formatMessage } = useIntl()
  // Picks between cards and table for the list and its rows alike; the two have to match, or rows
  // would lack their header.
  const { lg: isMobile } = useMedia()
  const [orders] = usePerpsActiveOpenOrdersAtom()
  // Read from the same value as the orders, so a cancel is tied to the account whose orders are on
  // screen.
  const { accountAddress = '' } = orders
  return (
    // The next order may be a stop loss.
    <MovingRows keys={orders.openOrders.map(keyOf)}>
      <CommonTableListView
        data={orders.openOrders}
        keyOf={keyOf}
        columns={openOrderColumns}
        isMobile={isMobile}
        isLoaded={useIsLoaded(orders)}
        empty={
          <Empty
            title={formatMessage({ id: ETranslations.perp_orders_empty })}
            titleProps={{ size: '$bodyLgMedium', mb: '$1' }}
            description={formatMessage({ id: ETranslations.perp_orders_empty_desc })}
            descriptionProps={{ size: '$bodyMd' }}
            py="$10"
          />
        }
        renderRow={(order) => <OpenOrderRow {...{ order, isMobile, accountAddress }} />}
      />
    </MovingRows>
  )
}
