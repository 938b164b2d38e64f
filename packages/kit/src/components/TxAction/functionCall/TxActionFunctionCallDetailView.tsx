import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { describeAddress } from '../common/describeAddress'
import { TxActionCommonDetailView } from '../common/TxActionCommonDetailView'
import type { TxActionViewProps } from '../TxActionViewProps'

export function TxActionFunctionCallDetailView({ action, decodedTx }: TxActionViewProps) {
  const { networkId, signer } = decodedTx
  const { formatMessage } = useIntl()
  const { from = signer, to, label, functionName } = action.functionCall ?? {}
  const title = formatMessage({ id: ETranslations.transaction__contract_interaction })
  return (
    <TxActionCommonDetailView
      networkId={networkId}
      overview={{ title, avatar: { fallbackIcon: 'CodeOutline' }, content: label || functionName || '' }}
      source={describeAddress(from, networkId)}
      target={describeAddress(to, networkId)}
    />
  )
}
