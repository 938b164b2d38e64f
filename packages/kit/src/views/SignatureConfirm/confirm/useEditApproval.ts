import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSignatureConfirmActions, useUnsignedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'

/** Writes another allowance into the transactions, which are then decoded and priced anew. */
export function useEditApproval(account: { accountId: string; networkId: string }) {
  const { current: actions } = useSignatureConfirmActions()
  const [unsignedTxs] = useUnsignedTxsAtom()
  return async (tokenApproveInfo: TokenApproveInfo): Promise<void> => {
    const changed = await backgroundApiProxy.serviceSend.updateUnSignedTxBeforeSending({
      ...account,
      unsignedTxs: structuredClone(unsignedTxs),
      tokenApproveInfo,
    })
    actions.updateUnsignedTxs(changed)
  }
}
