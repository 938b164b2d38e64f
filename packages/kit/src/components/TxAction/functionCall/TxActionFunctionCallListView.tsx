import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { translateServerLabel } from '../common/translateServerLabel'
import { TxActionCommonListView } from '../common/TxActionCommonListView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { useTxActionRowProps } from '../useTxActionRowProps'

export function TxActionFunctionCallListView(props: TxActionViewProps) {
  const row = useTxActionRowProps(props)
  const intl = useIntl()
  const { label, functionName, to = '' } = props.action.functionCall ?? {}
  return (
    <TxActionCommonListView
      {...row}
      title={
        translateServerLabel(label, intl) ||
        functionName ||
        intl.formatMessage({ id: ETranslations.transaction__contract_interaction })
      }
      avatar={{ fallbackIcon: 'CodeOutline' }}
      description={{ originalAddress: to }}
      {...props.componentProps}
    />
  )
}
