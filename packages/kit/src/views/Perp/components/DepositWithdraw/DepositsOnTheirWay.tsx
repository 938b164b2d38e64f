/*
 * Writes one line for each deposit that is still on its way, and nothing for an empty list.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'

export function DepositsOnTheirWay({ orders }: { orders: PerpDepositOrder[] }) {
  const { formatMessage } = useIntl()
  // Keyed by the sending transaction, so two deposits of the same amount stay separate lines.
  return orders.map(({ fromTxId, amount: num }) => (
    <SizableText key={fromTxId} size="$bodyMd" color="$textSubdued">
      {formatMessage(
        { id: ETranslations.perp_deposit_on_its_way },
        { num: numberFormat(num, { formatter: 'balance' }), token: USDC_TOKEN_INFO.symbol },
      )}
    </SizableText>
  ))
}
