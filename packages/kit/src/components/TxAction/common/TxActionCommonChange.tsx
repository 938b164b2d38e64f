/*
 * Shows the amount that an action changed, coloured by its outcome. A failed or cancelled
 * transaction is checked first, so its "+5" stays subdued and doesn't look like money received.
 */
import { EReplaceTxType, type EDecodedTxStatus } from '@shared/enums/decodedTx'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { hasFailed } from './hasFailed'

type TxActionCommonChangeProps = {
  change?: string
  status?: EDecodedTxStatus
  replaceType?: EReplaceTxType
  tableLayout?: boolean
  hideValue?: boolean
}

const getColor = ({ change = '', status, replaceType }: TxActionCommonChangeProps) => {
  if (hasFailed(status) || replaceType === EReplaceTxType.Cancel) return '$textSubdued'
  // Goes by the text alone: "+1.5" turns green, while "-1.5" and a missing change keep the normal
  // colour.
  return change.includes('+') ? '$textSuccess' : '$text'
}

export const TxActionCommonChange = (props: TxActionCommonChangeProps) => (
  <NumberSizeableTextWrapper
    size={props.tableLayout ? '$bodyMdMedium' : '$bodyLgMedium'}
    color={getColor(props)}
    numberOfLines={3}
    textAlign="right"
    hideValue={props.hideValue}
  >
    {props.change}
  </NumberSizeableTextWrapper>
)
