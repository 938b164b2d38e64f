/*
 * Shows each decoded transaction from the store, with its alerts above its details and a divider
 * between one transaction and the next. For a send of the whole balance it adds notes on what is
 * left behind and passes on the adjusted amount.
 */
import { useIntl } from 'react-intl'
import { Alert, Divider, YStack } from '@components/index'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import {
  useDecodedTxsAtom,
  useNativeTokenTransferAmountToUpdateAtom,
  useSendSelectedFeeInfoAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { DisplayAlerts } from '../details/DisplayAlerts'
import { SignatureConfirmDetails } from '../details/SignatureConfirmDetails'
import { describeLeftBehind } from './describeLeftBehind'
import { useEditApproval } from './useEditApproval'

/** What each of the transactions does. */
export function TxConfirmDetails({ accountId, networkId }: { accountId: string; networkId: string }) {
  const { formatMessage } = useIntl()
  const vaultSettings = useVaultSettings({ networkId })
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ isMaxSend, amountToUpdate }] = useNativeTokenTransferAmountToUpdateAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  // While there are no fees, leftBehind is undefined too, so the defaults for the fee and the
  // symbol don't reach describeLeftBehind.
  const { leftBehind, totalNative: fee = '0', feeInfos = [] } = fees ?? {}
  const symbol = feeInfos[0]?.feeInfo.common.nativeSymbol ?? ''
  // Worked out once and put before the own alerts of each transaction.
  const leftAlerts = isMaxSend && leftBehind ? describeLeftBehind({ leftBehind, fee, symbol }) : []
  const editApproval = useEditApproval({ accountId, networkId })
  // The index keeps keys apart when nonces are equal. A nonce that changes from 7 to 8 turns "0 7"
  // into "0 8", which mounts the entry afresh. Approvals can't be edited until the vault settings
  // are loaded and allow it.
  return decodedTxs.map(({ txDisplay, owner, nonce, isCustomHexData }, index) => (
    <YStack key={`${index} ${nonce}`} gap="$5">
      {index > 0 && <Divider />}
      {isCustomHexData && (
        <Alert
          type="warning"
          icon="ErrorOutline"
          title={formatMessage({ id: ETranslations.global_hex_data_default })}
          description={formatMessage({ id: ETranslations.global_hex_data_faq_desc })}
        />
      )}
      <DisplayAlerts alerts={[...leftAlerts, ...(txDisplay?.alerts ?? [])]} />
      <SignatureConfirmDetails
        networkId={networkId}
        accountId={accountId}
        sender={owner}
        displayComponents={txDisplay?.components ?? []}
        nativeAmount={isMaxSend ? amountToUpdate : undefined}
        onEditApproval={vaultSettings?.editApproveAmountEnabled ? editApproval : undefined}
      />
    </YStack>
  ))
}
