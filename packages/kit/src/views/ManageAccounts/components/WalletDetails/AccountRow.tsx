/*
 * Draws one account of the selector's list with its avatar, name, worth and address. An item comes
 * in two shapes, holding either an account itself or an indexed account with a possibly missing
 * linked account, and the row first brings both to the same few values. Pressing the row picks the
 * account, while a plus button creates a missing address and an edit button appears where the
 * route allows editing.
 */
import type { AccountsListItem } from '@background/services/account/selector/getAccountsListSectionData'
import { useMedia, XStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { AccountWorth } from '@kit/components/AccountWorth/AccountWorth'
import { getAccountWorth } from '@kit/components/AccountWorth/getAccountWorth'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useSelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { AccountListData } from '../../hooks/useAccountListData'
import { useAccountSelectorAvatarNetwork } from '../../hooks/useAccountSelectorAvatarNetwork'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { AccountEditButton } from '../AccountEdit'
import { AccountAddress } from './AccountAddress'
import { PlusButton } from './PlusButton'
import { usePickAccount } from './usePickAccount'

type AccountRowProps = { item: AccountsListItem; wallet: RefilledWallet; list: AccountListData }

/** Chooses its account when it is pressed, and holds what else can be done with it. */
export function AccountRow({ item, wallet, list }: AccountRowProps) {
  const { num, linkNetwork, editable } = useAccountSelectorRoute().params
  const { selectedAccount } = useSelectedAccount({ num })
  const { xs } = useMedia()
  const { pick, create, isCreating, isEmptyAddress } = usePickAccount({ item, list })
  // The account key tells the two shapes apart, and TypeScript narrows the item by it in the lines
  // below.
  const isOthersUniversal = 'account' in item
  const indexedAccount = isOthersUniversal ? undefined : item.indexedAccount
  const account = isOthersUniversal ? item.account : item.linkedAccount
  const { linkedNetworkId, accountsCount, mergeDeriveAssetsEnabled } = list
  const { avatarNetworkId } = useAccountSelectorAvatarNetwork({
    linkNetwork,
    linkedNetworkId,
    selectedAccount,
    isOthersUniversal,
    account,
    indexedAccount,
  })

  // The indexed account's name comes before that of the account linked to it, which may not exist
  // yet.
  const name = (indexedAccount ?? account)?.name ?? ''
  // The mock address that stands for all networks is blanked here, so that neither the row nor the
  // edit button receives it.
  const address = accountHelpers.isAllNetworkMockAddress({ address: account?.address })
    ? ''
    : account?.address
  // Holds only for items with an indexed account. A merged row hides its address, and the worth is
  // worked out accordingly.
  const isMerged = mergeDeriveAssetsEnabled && !isOthersUniversal
  // Known values are looked up by the item's id, which is there even when no account is linked
  // yet.
  const worth = getAccountWorth({
    known: list.accountsValue.find(({ accountId }) => accountId === item.id),
    networkId: linkedNetworkId,
    accountId: account?.id,
    isMerged,
  })
  const { indexedAccountId, othersWalletAccountId } = selectedAccount
  // There has to be a first section, though it may be empty. Only this row can explain its worth,
  // and only while no network is linked.
  const isFirst = item.id === list.sectionData[0].data[0]?.id
  // The indexed account's id decides if there is one; the other id counts only without it.
  const isSelected = item.id === (indexedAccountId ?? othersWalletAccountId)
  // The plus and edit buttons stand beside the pressable item, not inside it, so that pressing
  // them doesn't pick the account as well.
  return (
    <XStack alignItems="center" mx="$2" pr="$1.5" borderRadius="$3" bg={isSelected ? '$bgStrong' : undefined}>
      <ListItem
        aria-current={isSelected}
        flex={1}
        minWidth={0}
        minHeight={60}
        mx={0}
        px="$2"
        gap="$2.5"
        renderAvatar={
          <AccountAvatar
            aria-hidden
            size="medium"
            account={account}
            indexedAccount={indexedAccount}
            networkId={avatarNetworkId}
          />
        }
        title={name}
        // At 200% zoom one line would cut the number, by which accounts differ.
        titleProps={{ numberOfLines: xs ? 2 : 1, maxWidth: '100%' }}
        subtitle={
          <XStack alignItems="center" maxWidth="100%">
            {worth && <AccountWorth worth={worth} isExplained={isFirst && !linkedNetworkId} />}
            <AccountAddress
              address={accountHelpers.shortenAddress({ address })}
              linkedNetworkId={linkedNetworkId}
              isEmptyAddress={isEmptyAddress}
              hideAddress={isMerged}
              showSplitter={worth !== undefined}
            />
          </XStack>
        }
        onPress={pick}
      />
      {isEmptyAddress && <PlusButton loading={isCreating} onPress={create} />}
      {editable && (
        <AccountEditButton
          wallet={wallet}
          indexedAccount={indexedAccount}
          account={isOthersUniversal ? item.account : undefined}
          name={name}
          address={address}
          first={list.sectionData[0].data[0]}
          accountsCount={accountsCount}
        />
      )}
    </XStack>
  )
}
