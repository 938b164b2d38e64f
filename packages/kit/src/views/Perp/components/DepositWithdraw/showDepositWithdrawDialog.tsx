/*
 * Opens the form for deposits and withdrawals as a dialog in the given host. The active account is
 * read once at the start and handed to the content, so a later switch of accounts doesn't change
 * the one this form was opened with. Without an address there is an error toast instead, and the
 * answer is undefined.
 */
import { perpsActiveAccountAtom } from '@background/states/atoms'
import { Toast, type DialogInstance, type useInPageDialog } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpsProviderMirror } from '../../PerpsProviderMirror'
import { DepositWithdrawContent, type DepositWithdrawAction } from './DepositWithdrawContent'
import { hasAddress } from './SelectedPerpsAccount'

/** Opens nothing for an account without an address, and says so. */
export async function showDepositWithdrawDialog(
  params: { actionType: DepositWithdrawAction },
  host: ReturnType<typeof useInPageDialog>,
): Promise<DialogInstance | undefined> {
  const { formatMessage } = appLocale.intl
  const selectedAccount = await perpsActiveAccountAtom.get()
  if (!hasAddress(selectedAccount)) {
    Toast.error({ title: formatMessage({ id: ETranslations.perp_select_account_msg }) })
    return undefined
  }
  // The content is wrapped in its own providers for the account selector and the perps state. Its
  // onClose refers to `dialog` before show has returned, which works because it is read only when
  // the form closes.
  const dialog = host.show({
    title: formatMessage({ id: ETranslations.global_perp }),
    showFooter: false,
    renderContent: (
      <HomeAccountSelectorProviderMirror>
        <PerpsProviderMirror>
          <DepositWithdrawContent
            params={params}
            selectedAccount={selectedAccount}
            onClose={() => void dialog.close()}
          />
        </PerpsProviderMirror>
      </HomeAccountSelectorProviderMirror>
    ),
  })
  return dialog
}
