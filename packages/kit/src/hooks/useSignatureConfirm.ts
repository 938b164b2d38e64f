import { useMemo } from 'react'
import type { ModalSignatureConfirmParamList } from '@shared/routes'
import { createMessageConfirm, type MessageConfirmRequest } from './signatureConfirm/createMessageConfirm'
import { createTxConfirm } from './signatureConfirm/createTxConfirm'
import type { TxConfirmRequest } from './signatureConfirm/TxConfirmRequest'
import { useAppNavigation } from './useAppNavigation'

export type SignatureConfirm = {
  /** Settles when the confirmation is open. A failure goes to `onFail`, or else to the caller. */
  navigationToTxConfirm: (request: TxConfirmRequest) => Promise<void>
  /** The same, for a recipient that is known to be no Lightning request. */
  normalizeTxConfirm: (request: TxConfirmRequest) => Promise<void>
  navigationToMessageConfirm: (request: MessageConfirmRequest) => void
  /** Gives the signature. */
  navigationToMessageConfirmAsync: (
    request: Omit<MessageConfirmRequest, 'onSuccess' | 'onFail' | 'onCancel'>,
  ) => Promise<string>
}

/** The way of all screens to the user's signature. */
export function useSignatureConfirm({
  accountId,
  networkId,
}: {
  accountId: string
  networkId: string
}): SignatureConfirm {
  const navigation = useAppNavigation<ModalSignatureConfirmParamList>()
  return useMemo(
    () => ({
      ...createTxConfirm({ navigation, accountId, networkId }),
      ...createMessageConfirm(navigation),
    }),
    [navigation, accountId, networkId],
  )
}
