/*
 * A button that creates the missing address of a slot's account on one network. It reads wallet
 * and indexed account from the slot, takes the network from the caller or else from the slot, and
 * hands all of them to the create hook. The button shows as loading while that runs.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, type ButtonProps } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAccountSelectorCreateAddress } from './useAccountSelectorCreateAddress'

type CreateAddressButtonProps = Omit<ButtonProps, 'onPress' | 'loading' | 'children'> & {
  num: number
  /** In place of the slot's own network. */
  networkId?: string
}

/** For an account that isn't on a network yet. */
export function AccountSelectorCreateAddressButton({
  num,
  networkId: otherNetworkId,
  ...props
}: CreateAddressButtonProps) {
  const intl = useIntl()
  const { createAddress } = useAccountSelectorCreateAddress()
  const { wallet, indexedAccount, network, deriveType } = useActiveAccount({ num }).activeAccount
  const [isCreating, setIsCreating] = useState(false)
  const networkId = otherNetworkId ?? network?.id
  // Stands below the hooks, so that their order is the same whether or not anything is shown.
  if (!wallet || !indexedAccount || !networkId) return null
  const create = async () => {
    const { serviceNetwork } = backgroundApiProxy
    // The slot's derive type belongs to the slot's own network. For another network its global
    // type is looked up at the press, with 'default' when there is none.
    const ownType =
      networkId === network?.id
        ? deriveType
        : ((await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default')
    const account = {
      walletId: wallet.id,
      indexedAccountId: indexedAccount.id,
      networkId,
      deriveType: ownType,
    }
    await createAddress({ num, account })
  }
  const press = async () => {
    setIsCreating(true)
    await tryWithToast(create)
    setIsCreating(false)
  }
  return (
    <Button size="small" {...props} loading={isCreating} onPress={press}>
      {intl.formatMessage({ id: ETranslations.global_create_address })}
    </Button>
  )
}
