/*
 * Replaces the page's confirm button with one that creates the missing address. It asks for the
 * network's address type, creates the address with it and then lets the caller look for the
 * account again, all inside tryWithToast.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

type CreateAddressButtonProps = {
  walletId: string
  indexedAccountId: string
  networkId: string
  onCreated: () => unknown
}

/** For a network on which the account has no address yet. */
export function CreateAddressButton({ onCreated, ...account }: CreateAddressButtonProps) {
  const { formatMessage } = useIntl()
  const { createAddress } = useAccountSelectorCreateAddress()
  const create = () =>
    tryWithToast(async () => {
      // Where no type is set for the network, 'default' is used below.
      const deriveType = await backgroundApiProxy.serviceNetwork.getGlobalDeriveTypeOfNetwork(account)
      await createAddress({ num: 0, account: { ...account, deriveType: deriveType ?? 'default' } })
      // Has to come after the creation, as the caller's new check would otherwise still find no
      // account.
      await onCreated()
    })
  return (
    <Page.ConfirmButton flex={1} onConfirm={create}>
      {formatMessage({ id: ETranslations.global_create_address })}
    </Page.ConfirmButton>
  )
}
