/*
 * Renders a button that opens the address type picker from the buy page and, once an address is
 * picked, returns to that page with the chosen account in its route params. It renders nothing on
 * networks that don't merge their address types, or for an account without an indexed account.
 */
import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { EDeriveAddressActionType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalFiatCryptoRoutes, type ModalFiatCryptoParamList } from '@shared/routes'
import type { NetworkAccount } from '@shared/types/networkAccount'

const { BuyModal, DeriveTypesAddress } = EModalFiatCryptoRoutes

/** Leads to the account's other addresses, on networks that have several kinds. */
export function AddressTypeButton({ account, networkId }: { account: NetworkAccount; networkId: string }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalFiatCryptoParamList>()
  const { params } = useAppRoute<ModalFiatCryptoParamList, EModalFiatCryptoRoutes.BuyModal>()
  // While the hook has no settings to give, the empty object keeps the button hidden.
  const { mergeDeriveAssetsEnabled } = useVaultSettings({ networkId }) ?? {}
  const { indexedAccountId } = account
  if (!mergeDeriveAssetsEnabled || !indexedAccountId) return null
  const change = () =>
    navigation.push(DeriveTypesAddress, {
      networkId,
      indexedAccountId,
      actionType: EDeriveAddressActionType.Select,
      // The route's other params are kept, and only the network and the account are replaced. With
      // pop, navigation goes back to the buy page in the stack instead of adding a second one.
      onSelected: ({ account: chosen }) =>
        navigation.navigate(BuyModal, { ...params, networkId, accountId: chosen?.id }, { pop: true }),
    })
  return (
    <Button size="small" variant="secondary" alignSelf="flex-start" mt="$1" onPress={change}>
      {formatMessage({ id: ETranslations.address_type_selector_title })}
    </Button>
  )
}
