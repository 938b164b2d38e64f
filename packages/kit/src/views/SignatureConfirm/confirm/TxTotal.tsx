import { useIntl } from 'react-intl'
import { Stack, useWarning } from '@components/index'
import {
  useDecodedTxsAtom,
  useExtraFeeInfoAtom,
  useNativeTokenTransferAmountToUpdateAtom,
  useSendSelectedFeeInfoAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { CostRow } from './CostRow'
import { listTotals } from './listTotals'

/** What the account will have less. */
export function TxTotal() {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ amountToUpdate }] = useNativeTokenTransferAmountToUpdateAtom()
  const [{ feeNative: extraFee }] = useExtraFeeInfoAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const { totalNativeForDisplay: fee, feeInfos = [] } = fees ?? {}
  const { nativeSymbol = '' } = feeInfos[0]?.feeInfo.common ?? {}
  const nativeAmount = toDecimal(amountToUpdate).plus(extraFee).toFixed()
  const totals = fee === undefined ? undefined : listTotals({ decodedTxs, nativeAmount, fee, nativeSymbol })
  const payments = decodedTxs
    .flatMap(({ actions }) => actions)
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn }) => !isOwn)
  return (
    // A site could put small ones before the one that takes all, where nobody would see it.
    <Stack id={useWarning(payments.length > 1)}>
      <CostRow isTotal name={formatMessage({ id: ETranslations.transaction_total })} amounts={totals} />
    </Stack>
  )
}
