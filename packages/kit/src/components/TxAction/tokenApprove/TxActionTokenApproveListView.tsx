import { useIntl } from 'react-intl'
import { TxActionCommonListView } from '../common/TxActionCommonListView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { useTxActionRowProps } from '../useTxActionRowProps'
import { ApprovedAmount } from './ApprovedAmount'
import { getApprovalTitle } from './getApprovalTitle'
import { getTxActionTokenApproveInfo } from './getTxActionTokenApproveInfo'

export function TxActionTokenApproveListView(props: TxActionViewProps) {
  const { hideValue, ...row } = useTxActionRowProps(props)
  const intl = useIntl()
  const info = getTxActionTokenApproveInfo(props)
  const { approveIcon, approveSymbol, approveSpender, approveName } = info
  return (
    <TxActionCommonListView
      {...row}
      title={getApprovalTitle(info, intl)}
      avatar={{ src: approveIcon, symbols: [approveSymbol] }}
      description={{ originalAddress: approveSpender }}
      change={approveName}
      changeDescription={
        <ApprovedAmount
          info={info}
          size="$bodyMd"
          color="$textSubdued"
          numberOfLines={1}
          hideValue={hideValue}
        />
      }
      {...props.componentProps}
    />
  )
}
