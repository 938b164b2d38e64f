/*
 * Builds the secondary actions for the account that is active in slot 0. One read of the active
 * account supplies the account, network, wallet and vault settings, and the press handlers close
 * over these values. Every entry is prepared first, and the array at the end decides by network
 * and vault settings which ones are handed out. Pressing an entry opens the explorer, copies an
 * address, pushes a modal or opens a page in discovery.
 */
import { useIntl } from 'react-intl'
import type { ActionListItemProps } from '@components/index'
import { useAllNetworkCopyAddressHandler } from '@kit/components/AccountSelector'
import { useCopyActiveAddress } from '@kit/components/AccountSelector/activeAccount/useCopyActiveAddress'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import { useBlockExplorerNavigation } from '@kit/components/TxHistoryListView/useBlockExplorerNavigation'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { TRON_SCAN_VOTE_URL } from '@shared/constants/tronResources'
import { openUrlInDiscovery } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { EModalRewardCenterRoutes, EModalRoutes, EModalSignAndVerifyRoutes } from '@shared/routes'
import { getRewardCenterConfig } from '@kit/views/RewardCenter/getRewardCenterConfig'
import { useLogAction } from './useLogAction'

/** The account's address, what the block explorer says of it, and what it can sign beside payments. */
export function useToolActions(): ActionListItemProps[] {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { activeAccount } = useActiveAccount({ num: 0 })
  const { account, indexedAccount, isOthersWallet, network, wallet, vaultSettings } = activeAccount
  const copyAddress = useCopyActiveAddress({ activeAccount })
  const { isAllNetworkEnabled, handleAllNetworkCopyAddress } = useAllNetworkCopyAddressHandler({
    activeAccount,
  })
  const { hasExplorer, openExplorer } = useBlockExplorerNavigation(network, wallet?.id)
  // This return has to stay below the hooks, since React needs the same hooks called in the same
  // order on every render. Past this line the handlers can read account and network without
  // checks.
  if (!account || !network) return []

  const explorer: ActionListItemProps = {
    label: intl.formatMessage({ id: ETranslations.global_view_in_blockchain_explorer }),
    icon: 'GlobusOutline',
    onPress: () => {
      logAction('actionViewInExplorer')
      const { id: accountId, indexedAccountId, address } = account
      // The network comes from the active selection, while both ids and the address come from the
      // account record.
      return openExplorer({ accountId, indexedAccountId, networkId: network.id, address })
    },
  }
  const copy: ActionListItemProps = {
    label: intl.formatMessage({ id: ETranslations.global_copy_address }),
    icon: 'Copy3Outline',
    onPress: () => {
      logAction('actionCopyAddress')
      // With all networks enabled there is no single address to take, so the all-network handler
      // does the copying, and only behind the backup check. Otherwise the hook made for the active
      // account copies.
      return isAllNetworkEnabled
        ? whenBackedUp(activeAccount, () => handleAllNetworkCopyAddress(true))
        : copyAddress()
    },
  }
  const signAndVerify: ActionListItemProps = {
    label: intl.formatMessage({ id: ETranslations.message_signing_tool }),
    icon: 'SignatureOutline',
    onPress: () =>
      navigation.pushModal(EModalRoutes.SignAndVerifyModal, {
        screen: EModalSignAndVerifyRoutes.SignAndVerifyMessage,
        params: {
          networkId: network.id,
          accountId: account.id,
          indexedAccountId: indexedAccount?.id,
          walletId: wallet?.id,
          isOthersWallet,
        },
      }),
  }
  const vote: ActionListItemProps = {
    label: intl.formatMessage({ id: ETranslations.wallet_tron_votes_management }),
    icon: 'ArchiveBoxOutline',
    onPress: () => {
      logAction('actionVote')
      openUrlInDiscovery({ url: TRON_SCAN_VOTE_URL })
    },
  }
  // A network without a reward center gives no config, which leaves `reward` undefined and the
  // entry out of the list.
  const rewardCenter = getRewardCenterConfig({ networkId: network.id, accountId: account.id })
  const reward: ActionListItemProps | undefined = rewardCenter && {
    label: rewardCenter.title,
    icon: rewardCenter.icon,
    trackID: 'wallet-reward-center',
    onPress: () =>
      navigation.pushModal(EModalRoutes.MainModal, {
        screen: EModalRewardCenterRoutes.RewardCenter,
        params: { accountId: account.id, networkId: network.id, walletId: wallet?.id ?? '' },
      }),
  }
  // The order here is the order of the list. Missing vault settings keep the copy entry but drop
  // signing: on Tron with an explorer, no settings and no reward config, the result is explorer,
  // copy, vote.
  return [
    ...(hasExplorer ? [explorer] : []),
    ...(vaultSettings?.copyAddressDisabled ? [] : [copy]),
    ...(vaultSettings?.enabledInternalSignAndVerify ? [signAndVerify] : []),
    ...(network.id === getNetworkIdsMap().trx ? [vote] : []),
    ...(reward ? [reward] : []),
  ]
}
