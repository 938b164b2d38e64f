import { useIntl } from 'react-intl'
import { SizableText, Skeleton, YStack } from '@components/index'
import {
  useDecodedTxsAtom,
  useNativeTokenTransferAmountToUpdateAtom,
  useSendSelectedFeeInfoAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { listTotals } from './listTotals'

/** What the account will have less. */
export function TxTotal() {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ amountToUpdate: nativeAmount }] = useNativeTokenTransferAmountToUpdateAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const { totalNativeForDisplay: fee, feeInfos = [] } = fees ?? {}
  const { nativeSymbol = '' } = feeInfos[0]?.feeInfo.common ?? {}
  return (
    <YStack gap="$1">
      <SizableText color="$textSubdued">{formatMessage({ id: ETranslations.transaction_total })}</SizableText>
      {fee === undefined ? (
        <Skeleton.BodyMd />
      ) : (
        <SizableText size="$headingSm" fontVariant="tabular-nums">
          {listTotals({ decodedTxs, nativeAmount, fee, nativeSymbol }).join(' + ')}
        </SizableText>
      )}
    </YStack>
  )
}
