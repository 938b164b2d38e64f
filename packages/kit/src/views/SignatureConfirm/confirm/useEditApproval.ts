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
    // An order knows its other steps by their ids, such as the one that takes an old allowance back first.
    const ordered = changed.findLast(({ approveInfo }) => approveInfo)
    // What seemed refused may have got in, and would pass for this one.
    actions.updateUnsignedTxs(
      changed.map((tx) => (ordered && tx !== ordered ? tx : { ...tx, uuid: generateUUID() })),
    )
  }
}
