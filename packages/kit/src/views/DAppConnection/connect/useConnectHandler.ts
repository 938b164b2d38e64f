import { useIntl } from 'react-intl'
import { Toast, type ClosePage } from '@components/index'
import type { DappApproveAction } from '@kit/components/DappRequest'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { buildConnectionAccountInfo } from '@kit/components/SiteAccounts'
import type { ConnectionSlot } from './findConnectionSlot'
import { saveConnection } from './saveConnection'

/** Connects the site with what the slot shows when the user confirms. */
export function useConnectHandler({
  sourceInfo: { hostname, origin },
  slot,
  dappApprove,
}: {
  sourceInfo: DappSourceInfo
  slot: ConnectionSlot
  dappApprove: DappApproveAction
}): (close: ClosePage) => Promise<unknown> {
  const { formatMessage } = useIntl()
  const actions = useAccountSelectorActions()
  return (close) =>
    tryWithToast(async () => {
      const activeAccount = actions.current.getActiveAccount(slot)
      const account = buildConnectionAccountInfo({
        activeAccount,
        selectedAccount: actions.current.getSelectedAccount(slot),
      })
      const log = (failReason?: string) =>
        defaultLogger.discovery.dapp.dappUse({
          dappName: hostname,
          dappDomain: origin,
          action: 'ConnectWallet',
          network: activeAccount.network?.name,
          failReason,
        })
      // The slot shows what it had before until the networks are loaded.
      if (!account?.networkId || !slot.networkIds.includes(account.networkId)) {
        Toast.error({ title: formatMessage({ id: ETranslations.no_account }) })
        log('no account')
        return
      }
      await saveConnection({ origin, slot, account })
      // The site goes on with the connection as soon as it has its answer.
      await dappApprove.resolve({ result: account, close })
      Toast.success({ title: formatMessage({ id: ETranslations.global_connected }) })
      log()
    })
}
