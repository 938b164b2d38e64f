import type { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { hasFailed } from './hasFailed'

type TxActionCommonChangeProps = {
  change?: string
  status?: EDecodedTxStatus
  tableLayout?: boolean
  hideValue?: boolean
}

const getColor = (change: string, status?: EDecodedTxStatus) => {
  if (hasFailed(status)) return '$textSubdued'
  return change.includes('+') ? '$textSuccess' : '$text'
}

export const TxActionCommonChange = ({
  change = '',
  status,
  tableLayout,
  hideValue,
}: TxActionCommonChangeProps) => (
  <NumberSizeableTextWrapper
    size={tableLayout ? '$bodyMdMedium' : '$bodyLgMedium'}
    color={getColor(change, status)}
    numberOfLines={3}
    textAlign="right"
    hideValue={hideValue}
  >
    {change}
  </NumberSizeableTextWrapper>
)
