import { useIntl } from 'react-intl'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { useIsNamesake } from '../../Token/useIsNamesake'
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
  const { approveIcon, approveSymbol, approveSpender, approveName, tokenAddress } = info
  const token = { networkId: row.networkId, address: tokenAddress, symbol: approveSymbol }
  const isNamesake = useIsNamesake(token)
  return (
    <TxActionCommonListView
      {...row}
      title={getApprovalTitle(info, intl)}
      avatar={{ src: approveIcon, tokens: [token] }}
      description={{ originalAddress: approveSpender }}
      change={
        isNamesake ? accountHelpers.shortenAddress({ address: tokenAddress }) : cleanTokenName(approveName)
      }
      changeDescription={
        <ApprovedAmount
          isRounded
          info={info}
          networkId={row.networkId}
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
