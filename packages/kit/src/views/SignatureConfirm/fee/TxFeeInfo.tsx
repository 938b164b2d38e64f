/*
 * Shows the network fee as a row of costs and offers either an editor or a plain list of details,
 * never both. The editor writes its result to the shared fee state, from which the selected fee,
 * the trigger's label and the rows below are read. The original fee and the fee limit follow, and
 * each hides itself when it doesn't apply.
 */
import { useIntl } from 'react-intl'
import { Dialog, IconButton } from '@components/index'
import { FeeDetails } from '@kit/components/FeeEditor/FeeDetails'
import { FeeEditor } from '@kit/components/FeeEditor/FeeEditor'
import { listFeeDetails } from '@kit/components/FeeEditor/listFeeDetails'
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
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { TransferPayload } from '@shared/types/transferPayload'
import { CostRow } from '../confirm/CostRow'
import { useCoinCosts } from '../confirm/useCoinCosts'
import { FeeLimit } from './FeeLimit'
import { OriginalFee } from './OriginalFee'
import { TxFeeSelectorTrigger } from './TxFeeSelectorTrigger'

/** What the network takes, and the way to another fee. */
export function TxFeeInfo({
  estimates,
  canTypePrices,
  hasDetails = false,
  isEditable = true,
  transferPayload,
}: {
  /**
   * May be empty: the first entry is read with optional access throughout.
   */
  estimates: TxFeeEstimate[]
  canTypePrices: boolean
  /** Tells what the fee is made of, also where there is nothing to choose. */
  hasDetails?: boolean
  isEditable?: boolean
  transferPayload?: TransferPayload
}) {
  const { formatMessage } = useIntl()
  const writeAmounts = useFeeAmounts()
  // The actions sit in a ref, so they are taken from its current value.
  const { current: actions } = useSignatureConfirmActions()
  const [choice] = useSendSelectedFeeAtom()
  const [customFee] = useCustomFeeAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [{ isSubmitting }] = useSendTxStatusAtom()
  const title = formatMessage({ id: ETranslations.swap_history_detail_network_fee })
  // Levels are counted on the first estimate alone, and none counts as 0.
  const levelCount = estimates[0]?.levels.length ?? 0

  // The editor starts from the choice as it was when the button was pressed. Custom prices are
  // handed over only while the choice is a custom fee, so old ones can't pass for the current
  // choice.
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
            // Any other choice clears the custom prices. They are updated before the choice, so
            // that a custom choice finds its prices in place.
            actions.updateCustomFee(chosen.feeType === EFeeType.Custom ? feeInfo : undefined)
            actions.updateSendSelectedFee(chosen)
          }}
        />
      ),
    })
  const [estimate] = estimates
  // Either sign is enough: coins that may not be reselected, or a first level marked as fixed.
  const isFixed = estimate?.coinTx?.disabledCoinSelect || estimate?.levels[0]?.common.isFixed
  // One level alone is no choice unless prices may be typed. With one level and canTypePrices true
  // the trigger appears; with one level and false it doesn't.
  const isChoice = isEditable && !isFixed && (levelCount > 1 || canTypePrices)
  const fee = fees?.feeInfos[0]?.feeInfo
  // The button that calls this is only drawn when there is a fee with at least one detail to list.
  const showDetails = () =>
    Dialog.show({ title, showFooter: false, renderContent: fee && <FeeDetails fee={fee} /> })
  // While the amount is undefined, the row gets no amounts at all instead of a written zero. The
  // trigger is disabled during submission, so the fee can't be reopened for editing from here
  // while it is being sent.
  const { fee: amount, nativeSymbol: symbol } = useCoinCosts()
  return (
    <>
      <CostRow
        name={title}
        amounts={amount === undefined ? undefined : [writeTokenAmount({ amount, symbol })]}
        value={fees && writeAmounts(fees).value}
      >
        {isChoice && <TxFeeSelectorTrigger my="$-1.5" px="$2" disabled={isSubmitting} onPress={edit} />}
        {hasDetails && !isChoice && fee && listFeeDetails(fee).length > 0 && (
          <IconButton
            icon="InfoCircleOutline"
            title={formatMessage({ id: ETranslations.global_details })}
            variant="tertiary"
            size="small"
            my="$-1.5"
            onPress={showDetails}
          />
        )}
      </CostRow>
      <OriginalFee transferPayload={transferPayload} />
      <FeeLimit />
    </>
  )
}
