import { useIntl } from 'react-intl'
import { describeAddress } from '../common/describeAddress'
import { TxActionCommonDetailView } from '../common/TxActionCommonDetailView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { getUnknownActionInfo } from './getUnknownActionInfo'

export function TxActionUnknownDetailView(props: TxActionViewProps) {
  const { networkId } = props.decodedTx
  const { title, from, to } = getUnknownActionInfo(props, useIntl())
  return (
    <TxActionCommonDetailView
      networkId={networkId}
      overview={{ title, content: '' }}
      source={describeAddress(from, networkId)}
      target={describeAddress(to, networkId)}
    />
  )
}
