/*
 * Makes the handler that approves a WalletConnect proposal. It turns the slots into account infos,
 * has the background service build the namespaces from them, and resolves the request with both.
 * It is all or nothing: one slot without an account stops the approval.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SessionApproval, SessionProposalQuery } from '@background/services/walletConnect/approveSession'
import { Toast, type ClosePage } from '@components/index'
import type { DappApproveAction, DappPageRequest } from '@kit/components/DappRequest'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { buildConnectionAccountInfo, type SlotAccount } from '@kit/components/SiteAccounts'

/** Gives the site's proposal its accounts. Whether the session stands is told once it does. */
export function useApproveSession({
  request: { proposal, sessionAccountsInfo },
  slots,
  dappApprove,
}: {
  request: DappPageRequest<SessionProposalQuery>
  /** What each slot shows. */
  slots: Record<number, SlotAccount>
  dappApprove: DappApproveAction
}): (close: ClosePage) => Promise<unknown> {
  const { formatMessage } = useIntl()
  return (close) =>
    tryWithToast(async () => {
      const accountsInfo = []
      for (const { accountSelectorNum } of sessionAccountsInfo) {
        const slot = slots[accountSelectorNum]
        const account = slot && buildConnectionAccountInfo(slot)
        // The return comes before anything is sent and without a call to close, so the user can
        // choose an account and approve again. The network name is empty when the slot hasn't
        // reported.
        if (!account) {
          const network = slot?.activeAccount.network?.name ?? ''
          Toast.error({ title: formatMessage({ id: ETranslations.dapp_wc_select_account }, { network }) })
          return
        }
        accountsInfo.push(account)
      }
      // Built before the request is resolved, so if this fails, the site isn't given an approval.
      const supportedNamespaces = await backgroundApiProxy.serviceWalletConnect.buildWalletConnectNamespace({
        proposal,
        accountsInfo,
      })
      await dappApprove.resolve({
        result: { accountsInfo, supportedNamespaces } satisfies SessionApproval,
        close,
      })
    })
}
