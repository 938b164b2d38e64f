/*
 * Builds the menu items that open the export page for a private or a public key. Each is decided
 * apart: the private key by the kind of wallet, the public key by what the vault settings list.
 * Both log the press first and then open the same page, told apart by exportType and title.
 */
import { useIntl } from 'react-intl'
import type { ActionListItemProps } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { EAccountManagerStacksRoutes, EModalRoutes } from '@shared/routes'
import { useLogAction } from './useLogAction'

const { publicKey, xpub } = ECoreApiExportedSecretKeyType

/** The keys that the wallet can give away. */
export function useExportActions(): ActionListItemProps[] {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { wallet, indexedAccount, dbAccount, accountName, vaultSettings } = useActiveAccount({
    num: 0,
  }).activeAccount
  // Must stay below the hooks, which have to run in the same order on each render.
  if (!wallet) return []

  const open = (exportType: 'privateKey' | 'publicKey', title: string) =>
    navigation.pushModal(EModalRoutes.AccountManagerStacks, {
      screen: EAccountManagerStacksRoutes.ExportPrivateKeysPage,
      params: { indexedAccount, account: dbAccount, accountName, title, exportType },
    })
  const privateKeyTitle = intl.formatMessage({ id: ETranslations.global_export_private_key })
  const publicKeyTitle = intl.formatMessage({ id: ETranslations.global_public_key_export })
  // For a wallet that is neither HD nor imported, the item is left out.
  const hasPrivateKeys =
    accountHelpers.isHdWallet({ walletId: wallet.id }) ||
    accountHelpers.isImportedWallet({ walletId: wallet.id })
  // Either type is enough: settings that list just xpub still bring the item, which opens with
  // exportType 'publicKey'. Without settings this is undefined and counts as no.
  const hasPublicKeys = vaultSettings?.supportExportedSecretKeys?.some(
    (type) => type === publicKey || type === xpub,
  )
  const privateKeyAction: ActionListItemProps = {
    label: privateKeyTitle,
    icon: 'KeyOutline',
    onPress: () => {
      logAction('actionExportPrivateKey')
      open('privateKey', privateKeyTitle)
    },
  }
  const publicKeyAction: ActionListItemProps = {
    label: publicKeyTitle,
    icon: 'KeyOutline',
    onPress: () => {
      logAction('actionExportPublicKey')
      open('publicKey', publicKeyTitle)
    },
  }
  return [...(hasPrivateKeys ? [privateKeyAction] : []), ...(hasPublicKeys ? [publicKeyAction] : [])]
}
