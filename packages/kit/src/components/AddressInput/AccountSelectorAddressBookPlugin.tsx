/*
 * Offers two ways to fill a recipient field: an entry of the address book, which comes back
 * through a callback, and an own account, whose choice comes back as an app-wide event. A flag
 * ties that event to a request made here. Both ways hand over the text first and then how it was
 * entered. The two openers are also put on the context's chooser, so that they can be called
 * without the menu.
 */
import { useEffect, useImperativeHandle, useRef } from 'react'
import { useIntl } from 'react-intl'
import { ActionList, IconButton, Toast } from '@components/index'
import { AccountSelectorProviderMirror, useAccountSelectorTrigger } from '@kit/components/AccountSelector'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import { useAddressBookPick } from '@kit/hooks/addressBook/useAddressBookPick'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EInputAddressChangeType } from '@shared/enums/addressActions'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { useAddressInputContext } from './AddressInputContext'
import type { AddressInputPluginProps } from './AddressInputPluginProps'

/** What an entry of the address book has beside its address. */
export type ExtraRecipientData = Pick<AddressBookItem, 'memo' | 'note' | 'paymentId'>

type Props = AddressInputPluginProps & {
  /** The slot of the scene in which the account is picked. */
  num: number
  onExtraDataChange?: (data: ExtraRecipientData) => void
}

function RecipientButton({ num, onChange, onInputTypeChange, onExtraDataChange, disabled }: Props) {
  const { formatMessage } = useIntl()
  const { networkId, chooser } = useAddressInputContext()
  const actions = useAccountSelectorActions()
  const { showAccountSelector } = useAccountSelectorTrigger({
    num,
    linkNetwork: true,
    linkNetworkId: networkId,
  })
  // True from the opening of the selector here until a choice arrives or the route has the focus
  // again. Nothing drawn depends on it, so a ref will do.
  const isAsking = useRef(false)
  const isFocused = useRouteIsFocused()
  useEffect(() => {
    // The selector is closed. What is chosen elsewhere from now on is no recipient.
    if (isFocused) isAsking.current = false
  }, [isFocused])

  const ask = async () => {
    // Awaited, so that the slot is on the field's network before the selector shows. If this
    // fails, no choice is waited for.
    if (networkId) await actions.current.updateSelectedAccountNetwork({ num, networkId })
    isAsking.current = true
    showAccountSelector()
  }
  // Choices made in other selectors arrive here as well. Without the flag they would overwrite the
  // recipient.
  useAppEvent(EAppEventBusNames.ConfirmAccountSelected, async () => {
    if (!isAsking.current) return
    // Lowered before the first wait, so that a second event in the meantime can't fill the field
    // again.
    isAsking.current = false
    // The account is read after the reload, since until then the slot may still hold the one
    // before.
    await actions.current.reloadActiveAccount({ num })
    const chosen = actions.current.getActiveAccount({ num })
    const { account } = chosen
    if (!account?.address) {
      Toast.error({ title: formatMessage({ id: ETranslations.wallet_no_address }) })
      return
    }
    if (networkId && !accountHelpers.isSharedOnNetwork({ account, networkId })) {
      const id = ETranslations.feedback_external_wallet_does_not_approve_network
      Toast.error({ title: formatMessage({ id }) })
      return
    }
    // The field keeps its text until whenBackedUp calls back.
    await whenBackedUp(chosen, () => {
      onChange(account.address)
      onInputTypeChange?.(EInputAddressChangeType.AccountSelector)
    })
  })

  const openAddressBook = useAddressBookPick()
  const pickEntry = (searchText?: string) =>
    openAddressBook({
      networkId,
      searchText,
      onPick: ({ address, memo, note, paymentId }) => {
        onChange(address)
        onInputTypeChange?.(EInputAddressChangeType.AddressBook)
        // All three keys are passed even where the entry lacks them, so the receiver can clear
        // what an earlier entry left.
        onExtraDataChange?.({ memo, note, paymentId })
      },
    })

  // Without a list of dependencies the handle is renewed on each render, so it opens with the
  // current network and callbacks.
  useImperativeHandle(chooser, () => ({ openAddressBook: pickEntry, openAccounts: () => void ask() }))

  return (
    <ActionList
      title={formatMessage({ id: ETranslations.address_book_select_title })}
      disabled={disabled}
      items={[
        {
          icon: 'Notebook1Outline',
          label: formatMessage({ id: ETranslations.address_book_title }),
          onPress: () => pickEntry(),
        },
        {
          icon: 'PeopleOutline',
          label: formatMessage({ id: ETranslations.global_accounts }),
          onPress: ask,
        },
      ]}
      renderTrigger={
        <IconButton
          icon="PeopleOutline"
          title={formatMessage({ id: ETranslations.send_to_contacts_tooltip })}
          variant="tertiary"
          disabled={disabled}
        />
      }
    />
  )
}

/**
 * Kept outside the component, so that the provider gets the same object on each render.
 */
const config = { sceneName: EAccountSelectorSceneName.addressInput }

/** Fills in the address of a saved recipient or of one of the user's own accounts. */
export function AccountSelectorAddressBookPlugin(props: Props) {
  const { networkId: defaultNetworkId } = useAddressInputContext()
  // For evm--1 this is that network as both the whole list and the default. Without a network the
  // object is empty and names no limit.
  const available = defaultNetworkId ? { networkIds: [defaultNetworkId], defaultNetworkId } : {}
  return (
    <AccountSelectorProviderMirror
      config={config}
      enabledNum={[props.num]}
      availableNetworksMap={{ [props.num]: available }}
    >
      <RecipientButton {...props} />
    </AccountSelectorProviderMirror>
  )
}
