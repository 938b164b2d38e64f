import { useIntl } from 'react-intl'
import { TxActionCommonListView } from '../common/TxActionCommonListView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { useTxActionRowProps } from '../useTxActionRowProps'
import { getUnknownActionInfo } from './getUnknownActionInfo'

export function TxActionUnknownListView(props: TxActionViewProps) {
  const row = useTxActionRowProps(props)
  const { title, to, icon, symbol, address } = getUnknownActionInfo(props, useIntl())
  return (
    <TxActionCommonListView
      {...row}
      title={title}
      avatar={symbol ? { src: icon, tokens: [{ symbol, address }] } : { fallbackIcon: 'QuestionmarkOutline' }}
      description={{ originalAddress: to }}
      {...props.componentProps}
    />
  )
}
