import { useIntl } from 'react-intl'
import type { ActionListItemProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useFiatActions } from './useFiatActions'

/** The ways to buy and sell for money, as rows of a list. */
export function useFiatActionItems(
  place: Parameters<typeof useFiatActions>[0],
  log?: (action: 'actionBuy' | 'actionSell') => void,
): ActionListItemProps[] {
  const { formatMessage } = useIntl()
  const { onBuy, onSell } = useFiatActions(place)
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
    onPress: () => {
      log?.('actionSell')
      onSell?.()
    },
  }
  return [...(onBuy ? [buy] : []), ...(onSell ? [sell] : [])]
}
