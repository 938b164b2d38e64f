import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAccountSelectorCreateAddress } from './useAccountSelectorCreateAddress'

/** For an account that isn't on the slot's network yet. */
export function AccountSelectorCreateAddressButton({ num }: { num: number }) {
  const intl = useIntl()
  const { createAddress } = useAccountSelectorCreateAddress()
  const { wallet, indexedAccount, network, deriveType } = useActiveAccount({ num }).activeAccount
  const [isCreating, setIsCreating] = useState(false)
  if (!wallet || !indexedAccount || !network) return null
  const account = {
    walletId: wallet.id,
    indexedAccountId: indexedAccount.id,
    networkId: network.id,
    deriveType,
  }
  const create = async () => {
    setIsCreating(true)
    await tryWithToast(() => createAddress({ num, account }))
    setIsCreating(false)
  }
  return (
    <Button size="small" loading={isCreating} onPress={create}>
      {intl.formatMessage({ id: ETranslations.global_create_address })}
    </Button>
  )
}
