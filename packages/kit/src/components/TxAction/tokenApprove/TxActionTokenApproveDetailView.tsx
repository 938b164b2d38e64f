import { useIntl } from 'react-intl'
import { describeAddress } from '../common/describeAddress'
import { TxActionCommonDetailView } from '../common/TxActionCommonDetailView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { ApprovedAmount } from './ApprovedAmount'
import { getApprovalTitle } from './getApprovalTitle'
import { getTxActionTokenApproveInfo } from './getTxActionTokenApproveInfo'

export function TxActionTokenApproveDetailView(props: TxActionViewProps) {
  const { networkId } = props.decodedTx
  const intl = useIntl()
  const info = getTxActionTokenApproveInfo(props)
  const { approveIcon, approveSymbol, approveOwner, approveInteractWith, approveSpender } = info
  return (
    <TxActionCommonDetailView
      networkId={networkId}
      overview={{
        title: getApprovalTitle(info, intl),
        avatar: {
          src: approveIcon,
          tokens: [{ symbol: approveSymbol, address: info.tokenAddress, networkId }],
        },
        content: (
          <ApprovedAmount info={info} networkId={networkId} size="$headingSm" hideValue={props.hideValue} />
        ),
      }}
      source={describeAddress(approveOwner, networkId)}
      target={describeAddress(approveInteractWith, networkId)}
      applyFor={describeAddress(approveSpender, networkId)}
    />
  )
}
