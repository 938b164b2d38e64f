/*
 * Lists the address types of one indexed account on one network, each with its address if it has
 * one. A press creates the missing address, hands the item to the caller or copies the address,
 * depending on the row and on actionType. After a creation the query runs again, so the row shows
 * its new address. When the page goes away, onUnmounted tells the caller whether an account was
 * created.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { ListView, Page, useClipboard } from '@components/index'
import { useCreateAddress } from '@kit/components/AccountSelector/useCreateAddress'
import { toAddressTypeLabel } from '@kit/components/AddressTypeSelector/toAddressTypeLabel'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDeriveAddressActionType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalWalletAddressRoutes, ModalWalletAddressParamList } from '@shared/routes'
import type { DerivedAccount } from '@shared/types/derivedAccount'
import { AddressRow } from '../AddressRow'

type Route = EModalWalletAddressRoutes.DeriveTypesAddress

export function DeriveTypesAddress() {
  const intl = useIntl()
  const { copyText } = useClipboard()
  const { params } = useAppRoute<ModalWalletAddressParamList, Route>()
  const { networkId, indexedAccountId, actionType, onSelected, onUnmounted } = params
  const isForSelection = actionType === EDeriveAddressActionType.Select
  // A ref, since nothing on the page is drawn from it and the unmount callback must read the
  // latest value.
  const isAccountCreated = useRef(false)
  // The route carries no wallet id, but create needs one, so it is taken from the indexed
  // account's id.
  const { walletId } = accountHelpers.parseIndexedAccountId({ indexedAccountId })

  // The list is empty as long as there is no result.
  const { result: items = [], run } = usePromiseResult(
    async () => {
      const { serviceAccount } = backgroundApiProxy
      const query = { networkId, indexedAccountId }
      return (await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes(query))
        .networkAccounts
    },
    [networkId, indexedAccountId],
    { undefinedResultIfError: true },
  )
  const { create, isCreating } = useCreateAddress({
    onCreated: () => {
      // Set before the reload, so that closing the page in the meantime still reports the new
      // account.
      isAccountCreated.current = true
      return run({ alwaysSetState: true })
    },
  })

  const press = (item: DerivedAccount) => {
    const { account, deriveType } = item
    // Checked first, so in selection mode, too, a row without an address creates one instead of
    // being selected. Once the list has reloaded, a second press on that row passes it to
    // onSelected.
    if (!account) return create({ walletId, indexedAccountId, networkId, deriveType })
    if (isForSelection) return onSelected?.(item)
    return copyText(account.address, getCopiedAddressText({ accountId: indexedAccountId }))
  }

  return (
    <Page onUnmounted={() => onUnmounted?.({ isAccountCreated: isAccountCreated.current })}>
      <Page.Header title={intl.formatMessage({ id: ETranslations.address_type_selector_title })} />
      <Page.Body>
        <ListView
          flex={1}
          data={items}
          estimatedItemSize={60}
          keyExtractor={({ deriveType }) => deriveType}
          renderItem={({ item }) => (
            <AddressRow
              title={toAddressTypeLabel(item.deriveInfo, intl)}
              address={item.account?.address}
              icon={isForSelection ? 'ChevronRightSmallOutline' : 'Copy3Outline'}
              isCreating={isCreating({ networkId, deriveType: item.deriveType })}
              onPress={() => press(item)}
            />
          )}
        />
      </Page.Body>
    </Page>
  )
}
