/*
 * Dresses the actions of `useFiatActions` as list rows. Both rows are built on each render, but
 * only those whose action exists get into the list.
 */
import { useIntl } from 'react-intl'
import type { ActionListItemProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useFiatActions } from './useFiatActions'

/** The ways to buy and sell for money, as rows of a list. Missing while nobody has answered. */
export function useFiatActionItems(
  place: Parameters<typeof useFiatActions>[0],
  log?: (action: 'actionBuy' | 'actionSell') => void,
): ActionListItemProps[] | undefined {
  const { formatMessage } = useIntl()
  const { isUnknown, onBuy, onSell } = useFiatActions(place)
  const buy: ActionListItemProps = {
    label: formatMessage({ id: ETranslations.global_buy }),
    icon: 'PlusLargeOutline',
    onPress: () => {
      log?.('actionBuy')
      onBuy?.()
    },
  }
  const sell: ActionListItemProps = {
    label: formatMessage({ id: ETranslations.global_cash_out }),
    icon: 'MinusLargeOutline',
    // Logged before the action runs, so a press that ends in a toast for a watching account counts
    // as well.
    onPress: () => {
      log?.('actionSell')
      onSell?.()
    },
  }
  // An empty list means that nothing is on offer, undefined that the answer is still open. With
  // buying alone on offer, the list is `[buy]`.
  return isUnknown ? undefined : [...(onBuy ? [buy] : []), ...(onSell ? [sell] : [])]
}
