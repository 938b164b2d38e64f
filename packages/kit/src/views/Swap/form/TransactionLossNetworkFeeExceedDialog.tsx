import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'

/** Why the network's share is so large, and what helps. */
export function TransactionLossNetworkFeeExceedDialog({ protocol }: { protocol: EProtocolOfExchange }) {
  const { formatMessage } = useIntl()
  const id =
    protocol === EProtocolOfExchange.LIMIT
      ? ETranslations.limit_network_cost_dialog_content
      : ETranslations.swap_network_cost_dialog_content
  return <SizableText>{formatMessage({ id })}</SizableText>
}
