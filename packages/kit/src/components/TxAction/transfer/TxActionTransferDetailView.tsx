import { useIntl } from 'react-intl'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { describeAddress } from '../common/describeAddress'
import { TxActionCommonDetailView } from '../common/TxActionCommonDetailView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { buildTransfersBlock } from './buildTransfersBlock'
import { describeTransfer } from './describeTransfer'
import { TransferAmounts } from './TransferAmounts'

function groupBy(transfers: DecodedTxTransferInfo[], side: 'from' | 'to') {
  const groups: Record<string, DecodedTxTransferInfo[]> = {}
  for (const transfer of transfers) (groups[transfer[side]] ??= []).push(transfer)
  return groups
}

export function TxActionTransferDetailView(props: TxActionViewProps) {
  const { decodedTx, hideValue } = props
  const { networkId } = decodedTx
  const intl = useIntl()
  const isUTXO = useVaultSettings({ networkId })?.isUtxo
  const { info, sends, receives, title } = describeTransfer({ ...props, isUTXO, intl })
  const isReceived = receives.length > 0 && sends.length === 0
  const from = (isReceived && info.transferTarget) || info.from || decodedTx.signer
  const to = (!isReceived && info.transferTarget) || info.to
  return (
    <TxActionCommonDetailView
      networkId={networkId}
      overview={{
        title,
        content: (
          <TransferAmounts
            networkId={networkId}
            hideValue={hideValue}
            blocks={[
              ...buildTransfersBlock(groupBy(sends, 'to'), EDecodedTxDirection.OUT),
              ...buildTransfersBlock(groupBy(receives, 'from'), EDecodedTxDirection.IN),
            ]}
          />
        ),
      }}
      source={describeAddress(from, networkId)}
      target={describeAddress(to, networkId)}
      applyFor={{ content: info.application?.name }}
    />
  )
}
