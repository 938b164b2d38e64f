import { Divider, YStack } from '@components/index'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import {
  useDecodedTxsAtom,
  useNativeTokenTransferAmountToUpdateAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { DisplayAlerts } from '../details/DisplayAlerts'
import { SignatureConfirmDetails } from '../details/SignatureConfirmDetails'
import { useEditApproval } from './useEditApproval'

/** What each of the transactions does. */
export function TxConfirmDetails({ accountId, networkId }: { accountId: string; networkId: string }) {
  const vaultSettings = useVaultSettings({ networkId })
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ isMaxSend, amountToUpdate }] = useNativeTokenTransferAmountToUpdateAtom()
  const editApproval = useEditApproval({ accountId, networkId })
  return decodedTxs.map(({ txDisplay, nonce }, index) => (
    <YStack key={`${index} ${nonce}`} gap="$5">
      {index > 0 && <Divider />}
      <DisplayAlerts alerts={txDisplay?.alerts ?? []} />
      <SignatureConfirmDetails
        networkId={networkId}
        displayComponents={txDisplay?.components ?? []}
        nativeAmount={isMaxSend ? amountToUpdate : undefined}
        onEditApproval={vaultSettings?.editApproveAmountEnabled ? editApproval : undefined}
      />
    </YStack>
  ))
}
