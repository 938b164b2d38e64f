import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSignatureConfirmActions, useUnsignedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { generateUUID } from '@shared/helpers/generateUUID'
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
    // What seemed refused may have got in, and would pass for this one. An own order knows its steps by their ids.
    const isOfOrder = changed.some(({ approveInfo }) => approveInfo)
    actions.updateUnsignedTxs(isOfOrder ? changed : changed.map((tx) => ({ ...tx, uuid: generateUUID() })))
  }
}
