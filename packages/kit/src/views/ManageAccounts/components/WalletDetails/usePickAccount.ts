/*
 * Turns a listed account into the two actions of its row: picking it, and creating its missing
 * address. Picking runs the creation first unless the route allows empty accounts, then confirms
 * the selection and leaves the stack.
 */
import { useState } from 'react'
import type { AccountsListItem } from '@background/services/account/selector/getAccountsListSectionData'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector/useAccountSelectorCreateAddress'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { AccountListData } from '../../hooks/useAccountListData'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'

type ListedAccount = { item: AccountsListItem; list: AccountListData }

/** What a press on an account's row does, and on its plus. */
export function usePickAccount({ item, list: { walletId, linkedNetworkId, deriveType } }: ListedAccount) {
  const { num, allowSelectEmptyAccount } = useAccountSelectorRoute().params
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const { createAddress } = useAccountSelectorCreateAddress()
  const [isCreating, setIsCreating] = useState(false)
  // Set only for an indexed account without a linked one, on a list that has a linked network.
  // Undefined means that there is nothing to create.
  const missingOn = 'indexedAccount' in item && !item.linkedAccount ? linkedNetworkId : undefined

  const create = async (): Promise<boolean> => {
    // Nothing missing counts as success, so that pick can go on.
    if (!missingOn) return true
    setIsCreating(true)
    const account = { walletId, indexedAccountId: item.id, networkId: missingOn, deriveType }
    const isCreated = await tryWithToast(() => createAddress({ num, account }))
    // Reached only if the call above resolves, so it relies on tryWithToast reporting a failure as
    // false.
    setIsCreating(false)
    return isCreated
  }
  const pick = async (): Promise<void> => {
    // With allowSelectEmptyAccount the creation is skipped, and the account is selected without an
    // address.
    if (isCreating || (!allowSelectEmptyAccount && !(await create()))) return
    await actions.current.confirmAccountSelect({
      num,
      ...('account' in item
        ? { othersWalletAccount: item.account, autoChangeToAccountMatchedNetworkId: true }
        : { indexedAccount: item.indexedAccount }),
    })
    navigation.popStack()
  }
  return { pick, create, isCreating, isEmptyAddress: missingOn !== undefined }
}
