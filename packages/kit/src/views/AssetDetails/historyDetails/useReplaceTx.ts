import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalRoutes, EModalSendRoutes } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

const { serviceJournal, serviceSend } = backgroundApiProxy

/** Whether a pending transaction can still give way to another one, and the way there. */
export function useReplaceTx(historyTx: AccountHistoryTx) {
  const navigation = useAppNavigation()
  const { isLocalCreated, replacedType, decodedTx } = historyTx
  const { accountId, networkId, status, encodedTx } = decodedTx
  const { replaceTxEnabled } = useVaultSettings({ networkId }) ?? {}
  const canReplaceTx =
    replaceTxEnabled === true &&
    networkHelpers.isEvmNetwork({ networkId }) &&
    isLocalCreated &&
    status === EDecodedTxStatus.Pending &&
    encodedTx !== undefined &&
    !accountHelpers.isWatchingAccount({ accountId }) &&
    // Such a wallet may count by itself, and then pays once more.
    !accountHelpers.isExternalAccount({ accountId })

  const handleReplaceTx = ({ replaceType }: { replaceType: EReplaceTxType }) =>
    tryWithToast(async () => {
      // A slow node keeps the page from telling at once what was sent in its place.
      const newestTx = (await serviceJournal.findCurrentEntry({ entry: historyTx })) ?? historyTx
      const replaceEncodedTx = await serviceSend.buildReplaceEncodedTx({ ...newestTx, replaceType })
      navigation.pushModal(EModalRoutes.SendModal, {
        screen: EModalSendRoutes.SendReplaceTx,
        params: { accountId, networkId, historyTx: newestTx, replaceType, replaceEncodedTx },
      })
    })
  return { canReplaceTx, canCancelTx: replacedType !== EReplaceTxType.Cancel, handleReplaceTx }
}
