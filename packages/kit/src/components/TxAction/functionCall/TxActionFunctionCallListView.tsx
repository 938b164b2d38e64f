import { useIntl } from 'react-intl'
import { getStakingActionLabel } from '@chains/display'
import { ETranslations } from '@shared/locale/ETranslations'
import { translateServerLabel } from '../common/translateServerLabel'
import { TxActionCommonListView } from '../common/TxActionCommonListView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { useTxActionRowProps } from '../useTxActionRowProps'

export function TxActionFunctionCallListView(props: TxActionViewProps) {
  const row = useTxActionRowProps(props)
  const intl = useIntl()
  const { label, functionName, to = '' } = props.action.functionCall ?? {}
  // An earn order may move nothing, such as one that asks for a stake.
  const { stakingInfo } = props
  return (
    <TxActionCommonListView
      {...row}
      title={
        (stakingInfo && getStakingActionLabel({ stakingInfo })) ||
        translateServerLabel(label || functionName, intl) ||
        intl.formatMessage({ id: ETranslations.transaction__contract_interaction })
      }
      avatar={{ fallbackIcon: 'CodeOutline' }}
      description={stakingInfo ? { children: stakingInfo.protocol } : { originalAddress: to }}
      {...props.componentProps}
    />
  )
}
