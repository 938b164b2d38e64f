import { readTxTime } from '@chains/display'
import type { TxActionListRowProps } from './common/TxActionCommonListView'
import type { TxActionViewProps } from './TxActionViewProps'
import { useFeeInfoInDecodedTx } from './useFeeInfoInDecodedTx'

/** What the rows of all kinds take from the transaction itself. */
export function useTxActionRowProps(props: TxActionViewProps) {
  const { decodedTx, tableLayout, showIcon, replaceType, hideValue } = props
  const { txFee, txFeeFiatValue, txFeeSymbol, hideFeeInfo } = useFeeInfoInDecodedTx({ decodedTx })
  const { status, networkId, networkLogoURI, riskyLevel, currency } = decodedTx
  return {
    fee: txFee,
    feeFiatValue: txFeeFiatValue,
    feeSymbol: txFeeSymbol,
    currency,
    hideFeeInfo,
    timestamp: readTxTime(decodedTx),
    status,
    networkId,
    networkLogoURI,
    riskyLevel,
    tableLayout,
    showIcon,
    replaceType,
    hideValue,
  } satisfies Partial<TxActionListRowProps>
}
