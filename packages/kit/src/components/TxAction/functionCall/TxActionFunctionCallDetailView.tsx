/*
 * Shows the details of a contract call: its name as the overview, then the sender and the contract
 * as whole addresses. It only picks the values, and TxActionCommonDetailView lays them out.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { describeAddress } from '../common/describeAddress'
import { translateServerLabel } from '../common/translateServerLabel'
import { TxActionCommonDetailView } from '../common/TxActionCommonDetailView'
import type { TxActionViewProps } from '../TxActionViewProps'

export function TxActionFunctionCallDetailView({ action, decodedTx }: TxActionViewProps) {
  const { networkId, signer } = decodedTx
  const intl = useIntl()
  // Without a sender in the action, the signer stands in. An action without functionCall still
  // renders: its name is empty, and the row for the target is dropped.
  const { from = signer, to, label, functionName } = action.functionCall ?? {}
  // The general title is the row's label. The content beside it names the call: the label if there
  // is one, else the function's name, which also steps in for an empty label.
  const title = intl.formatMessage({ id: ETranslations.transaction__contract_interaction })
  return (
    <TxActionCommonDetailView
      networkId={networkId}
      overview={{
        title,
        avatar: { fallbackIcon: 'CodeOutline' },
        content: translateServerLabel(label || functionName, intl),
      }}
      source={describeAddress(from, networkId)}
      target={describeAddress(to, networkId)}
    />
  )
}
