import { useIntl } from 'react-intl'
import { Dialog } from '@components/index'
import { FeeEditor } from '@kit/components/FeeEditor/FeeEditor'
import type { TxFeeEstimate } from '@kit/components/FeeEditor/selectFees'
import { useFeeAmounts } from '@kit/components/FeeEditor/useFeeAmounts'
import {
  useCustomFeeAtom,
  useSendSelectedFeeAtom,
  useSendSelectedFeeInfoAtom,
  useSendTxStatusAtom,
  useSignatureConfirmActions,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { EFeeType } from '@shared/enums/fee'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferPayload } from '@shared/types/transferPayload'
import { CostRow } from '../confirm/CostRow'
import { OriginalFee } from './OriginalFee'
import { TxFeeSelectorTrigger } from './TxFeeSelectorTrigger'

/** What the network takes, and the way to another fee. */
export function TxFeeInfo({
  estimates,
  canTypePrices,
  isEditable = true,
  transferPayload,
}: {
  estimates: TxFeeEstimate[]
  canTypePrices: boolean
  isEditable?: boolean
  transferPayload?: TransferPayload
}) {
  const { formatMessage } = useIntl()
  const writeAmounts = useFeeAmounts()
  const { current: actions } = useSignatureConfirmActions()
  const [choice] = useSendSelectedFeeAtom()
  const [customFee] = useCustomFeeAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [{ isSubmitting }] = useSendTxStatusAtom()
  const title = formatMessage({ id: ETranslations.swap_history_detail_network_fee })
  const levelCount = estimates[0]?.levels.length ?? 0

  const edit = () =>
    Dialog.show({
      title,
      renderContent: (
        <FeeEditor
          estimates={estimates}
          choice={choice}
          customFee={choice.feeType === EFeeType.Custom ? customFee : undefined}
          canTypePrices={canTypePrices}
          onApply={({ feeInfo, ...chosen }) => {
            actions.updateCustomFee(chosen.feeType === EFeeType.Custom ? feeInfo : undefined)
            actions.updateSendSelectedFee(chosen)
          }}
        />
      ),
    })
  const amounts = fees && writeAmounts(fees)
  return (
    <>
      <CostRow name={title} amounts={amounts && [amounts.coins]} value={amounts?.value}>
        {isEditable && (levelCount > 1 || canTypePrices) && (
          <TxFeeSelectorTrigger my="$-1.5" px="$2" disabled={isSubmitting} onPress={edit} />
        )}
      </CostRow>
      <OriginalFee transferPayload={transferPayload} />
    </>
  )
}
