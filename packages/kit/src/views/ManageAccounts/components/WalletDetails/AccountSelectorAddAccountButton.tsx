/*
 * Renders the list row that starts adding an account to the focused wallet. The wallet's id first
 * decides whether it counts as an others wallet, then useAddAccount takes that answer together
 * with the wallet and gives back the press handler and the loading flag, so the row keeps no state
 * of its own.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, Stack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAddAccount } from '../../hooks/useAddAccount'

/** Stands under the accounts of a wallet. */
export function AccountSelectorAddAccountButton({
  focusedWalletInfo,
}: {
  focusedWalletInfo: { wallet: RefilledWallet }
}) {
  const intl = useIntl()
  // Worked out from the id on each render, so the answer can't lag behind when another wallet gets
  // the focus.
  const isOthersUniversal = accountHelpers.isOthersWallet({ walletId: focusedWalletInfo.wallet.id })
  const { handleAddAccount, isLoading } = useAddAccount({ isOthersUniversal, focusedWalletInfo })
  return (
    <ListItem
      testID="account-add-account"
      aria-label={intl.formatMessage({ id: ETranslations.wallet_add_account })}
      px="$2"
      gap="$2.5"
      renderAvatar={
        <Stack p="$1.5" borderRadius="$2" bg="$bgStrong">
          <Icon name="PlusSmallOutline" size="$5" color="$iconSubdued" />
        </Stack>
      }
      renderItemText={
        <SizableText flex={1} size="$bodyLgMedium" color="$textSubdued" userSelect="none">
          {intl.formatMessage({ id: ETranslations.global_account })}
        </SizableText>
      }
      isLoading={isLoading}
      onPress={handleAddAccount}
    />
  )
}
